#pragma once

#include "DTO/text/DTOTextAndImageWithNarration.h"
#include "Viewer/text/TextWithNarration.h"

namespace pagemoor {

/// A text that is read aloud and contains images. Each `[img]` in the text stands for the next image of the
/// "Image Word List".
class TextAndImageWithNarration : public TextWithNarration {
public:
    TextAndImageWithNarration(Page& page, Ptr<DTOTextAndImageWithNarration> record, ENarration mode);
    static Ptr<TextAndImageWithNarration>
    textAndImageWithDTO(Page& page, Ptr<DTOTextAndImageWithNarration> record, ENarration mode) {
        return createText<TextAndImageWithNarration>(page, std::move(record), mode);
    }
    void updateText(const std::string& text) override;

protected:
    Ptr<Word> createTextWord(const FontByWord& word) override;

private:
    std::vector<Ptr<DTOImageWord>> imageWords;
    std::size_t nextImage = 0;
};

} // namespace pagemoor
