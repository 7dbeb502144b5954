#include "Viewer/text/ImageWord.h"

#include "services/shared/PMResourceManager.h"

namespace pagemoor {

namespace {

constexpr float textGap = 2.5f, imageGap = 5;

} // namespace

ImageWord::ImageWord(Page& page, Text& text, Ptr<DTOImageWord> description,
                     Ptr<TextWordWithNarration> textBefore, Ptr<TextWordWithNarration> textAfter)
    : Word(page, text, description), lettersBefore(std::move(textBefore)),
      lettersAfter(std::move(textAfter)) {
    setContentSize({0, 0});
    image = addImage(description->getImageForText(), true);
    highlightImage = addImage(description->getImageForHighlight(), false);
    afterReadingImage = addImage(description->getImageForAfterReading(), false);
    if (auto reference = PMResourceManager::spriteFromFileOrSpriteSheet(description->getReferenceImage()))
        setContentSize({reference->getContentSize().width + imageGap, reference->getContentSize().height});
    setAnchorPoint({0, 0.5f});

    Size size = getContentSize();
    float left = lettersBefore ? lettersBefore->getContentSize().width + textGap : 0;
    for (const auto& sprite : {image, highlightImage, afterReadingImage})
        if (sprite) sprite->setPosition({left + size.width / 2, size.height / 2});
    float right = left + size.width + textGap;
    if (lettersBefore) addText(lettersBefore, 0);
    if (lettersAfter) addText(lettersAfter, right);
    setContentSize(
        {lettersAfter ? right + lettersAfter->getContentSize().width : left + size.width, size.height});
}

Ptr<Sprite> ImageWord::addImage(const Ptr<DTOSprite>& description, bool visible) {
    if (!description) return nullptr;
    auto sprite = make<Sprite>(getPage(), description);
    sprite->setAnchorPoint({0.5f, 0.5f});
    sprite->setVisible(visible);
    Size shown = sprite->boundingBox().size;
    setContentSize(
        {std::max(getContentSize().width, shown.width), std::max(getContentSize().height, shown.height)});
    addChild(sprite, sprite->getDepth());
    return sprite;
}

void ImageWord::addText(const Ptr<TextWordWithNarration>& text, float x) {
    text->setPosition({x, getContentSize().height / 2});
    addChild(text);
}

void ImageWord::setVerticalOffset(float y) {
    for (const auto& text : {lettersBefore, lettersAfter})
        if (text) text->setPositionY(getContentSize().height / 2 - y);
}

void ImageWord::onRead() {
    if (image && image->getOpacity() > 0 && highlightImage && highlightImage->getBaseImage()) {
        highlightImage->setVisible(true);
        flashHighlight(*highlightImage->getBaseImage());
    }
    if (afterReadingImage) {
        if (image) image->setVisible(false);
        afterReadingImage->setVisible(true);
    }
    for (const auto& text : {lettersAfter, lettersBefore})
        if (text) text->onRead();
}

void ImageWord::setVisible(bool visible) {
    Word::setVisible(visible);
    if (visible && image && !(afterReadingImage && afterReadingImage->isVisible())) image->setVisible(true);
}

void ImageWord::setOpacity(std::uint8_t opacity) {
    for (const auto& sprite : {image, highlightImage, afterReadingImage})
        if (sprite) sprite->setOpacityOfDrawnNodes(opacity);
    for (const auto& text : {lettersBefore, lettersAfter})
        if (text) text->setOpacity(opacity);
}

void ImageWord::setColor(Color3 color) {
    Word::setColor(color);
    setColorOfDrawnNodes(color);
}

std::vector<PageItem*> ImageWord::getOrderedItems() {
    return {image.get(), highlightImage.get(), afterReadingImage.get(), lettersBefore.get(),
            lettersAfter.get()};
}

} // namespace pagemoor
