#include "Viewer/text/ImageWord.h"

#include "services/shared/PMResourceManager.h"

namespace pagemoor {

namespace {

constexpr float textGap = 2.5f, imageGap = 5;

} // namespace

ImageWord::ImageWord(Page& page, Text& owner, Ptr<DTOImageWord> record, Ptr<TextWordWithNarration> before,
                     Ptr<TextWordWithNarration> after)
    : Word(page, owner, record), textBeforeImage(std::move(before)), textAfterImage(std::move(after)) {
    setContentSize({0, 0});
    image = addImage(record->getImageForText(), record->getVisible() != 0);
    highlightImage = addImage(record->getImageForHighlight(), false);
    imageAfterReading = addImage(record->getImageForAfterReading(), false);
    if (auto reference = PMResourceManager::spriteFromFileOrSpriteSheet(record->getReferenceImage()))
        setContentSize({reference->getContentSize().width + imageGap, reference->getContentSize().height});
    setAnchorPoint({0, 0.5f});

    Size size = getContentSize();
    float left = textBeforeImage ? textBeforeImage->getContentSize().width + textGap : 0;
    for (const auto& sprite : {image, highlightImage, imageAfterReading})
        if (sprite) sprite->setPosition({left + size.width / 2, size.height / 2});
    float right = left + size.width + textGap;
    if (textBeforeImage) addText(textBeforeImage, 0);
    if (textAfterImage) addText(textAfterImage, right);
    setContentSize(
        {textAfterImage ? right + textAfterImage->getContentSize().width : left + size.width, size.height});
}

Ptr<Sprite> ImageWord::addImage(const Ptr<DTOSprite>& record, bool visible) {
    if (!record) return nullptr;
    auto sprite = make<Sprite>(getPage(), record);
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
    for (const auto& text : {textBeforeImage, textAfterImage})
        if (text) text->setPositionY(getContentSize().height / 2 - y);
}

void ImageWord::onRead() {
    if (image && image->getOpacity() > 0 && highlightImage && highlightImage->getImageNode()) {
        highlightImage->setVisible(true);
        flashHighlight(*highlightImage->getImageNode());
    }
    if (imageAfterReading) {
        if (image) image->setVisible(false);
        imageAfterReading->setVisible(true);
    }
    for (const auto& text : {textAfterImage, textBeforeImage})
        if (text) text->onRead();
}

void ImageWord::setVisible(bool visible) {
    Word::setVisible(visible);
    if (visible && image && !(imageAfterReading && imageAfterReading->isVisible())) image->setVisible(true);
}

void ImageWord::setOpacity(std::uint8_t opacity) {
    for (const auto& sprite : {image, highlightImage, imageAfterReading})
        if (sprite) sprite->setOpacityOfDrawnNodes(opacity);
    for (const auto& text : {textBeforeImage, textAfterImage})
        if (text) text->setOpacity(opacity);
}

void ImageWord::setColor(Color3 color) {
    Word::setColor(color);
    setColorOfDrawnNodes(color);
}

std::vector<PageItem*> ImageWord::getOrderedItems() {
    return {image.get(), highlightImage.get(), imageAfterReading.get(), textBeforeImage.get(),
            textAfterImage.get()};
}

} // namespace pagemoor
