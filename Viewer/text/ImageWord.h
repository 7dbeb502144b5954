#pragma once

#include "DTO/text/DTOImageWord.h"
#include "Viewer/plain/Sprite.h"
#include "Viewer/text/TextWordWithNarration.h"

namespace pagemoor {

/// An image in a text, in place of a word. The book can define two more images: one that appears while the
/// word is highlighted, and one that replaces the first image after the word was read. Letters directly
/// before or after the image belong to the same word.
class ImageWord : public Word {
public:
    /// `before` and `after` contain the letters directly before and after the image, and may be null.
    ImageWord(Page& page, Text& owner, Ptr<DTOImageWord> record, Ptr<TextWordWithNarration> before,
              Ptr<TextWordWithNarration> after);

    bool isImage() const override { return true; }
    void onRead() override;
    void setVerticalOffset(float y) override;

    void setVisible(bool visible) override;
    void setOpacity(std::uint8_t opacity) override;
    void setColor(Color3 color) override;
    DrawnNodes getDrawnNodes() override { return DrawnNodes().add(image.get()); }
    std::vector<PageItem*> getOrderedItems() override;

private:
    Ptr<Sprite> addImage(const Ptr<DTOSprite>& record, bool visible);
    void addText(const Ptr<TextWordWithNarration>& text, float x);

    Ptr<Sprite> image, highlightImage, imageAfterReading;
    Ptr<TextWordWithNarration> textBeforeImage, textAfterImage;
};

} // namespace pagemoor
