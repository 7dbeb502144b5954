#pragma once

#include "DTO/text/DTOTextAndImageWithNarration.h"
#include "Viewer/text/TextWithNarration.h"

namespace pagemoor {

/// A narrated text with pictures among its words: `[img]` stands for the next one of the description's list.
class TextAndImageWithNarration : public TextWithNarration {
public:
    TextAndImageWithNarration(Page& page, Ptr<DTOTextAndImageWithNarration> description, ENarration mode);
    static Ptr<TextAndImageWithNarration>
    textAndImageWithDTO(Page& page, Ptr<DTOTextAndImageWithNarration> description, ENarration mode) {
        return build<TextAndImageWithNarration>(page, std::move(description), mode);
    }

protected:
    Ptr<Word> createTextWord(const FontByWord& word) override;

private:
    std::vector<Ptr<DTOImageWord>> imageWords;
    std::size_t nextImage = 0;
};

} // namespace pagemoor
