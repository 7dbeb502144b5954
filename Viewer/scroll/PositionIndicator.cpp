#include "Viewer/scroll/PositionIndicator.h"

#include "Viewer/scroll/PMScrollContainer.h"
#include "services/shared/PMResourceManager.h"

namespace pagemoor {

namespace {

Ptr<engine::SpriteFrame> load(const std::string& image) {
    auto sprite = PMResourceManager::spriteFromFileOrSpriteSheet(image);
    return sprite ? sprite->getDisplayFrame() : nullptr;
}

} // namespace

PositionIndicator::PositionIndicator(Page& page, Ptr<DTOPositionIndicator> record)
    : PageItemContainer(page, record), filledDotImage(load(record->getFilledImage())),
      unfilledDotImage(load(record->getUnfilledImage())) {}

void PositionIndicator::setNumberOfItems(int count) {
    constexpr float gap = 5;
    if (std::max(0, count) == int(dots.size())) return;
    for (const auto& dot : std::exchange(dots, {})) removeChild(dot.get());
    if (!unfilledDotImage || count < 1) return;
    for (float x = 0; int(dots.size()) < count; x += dots.back()->getContentSize().width + gap) {
        dots.push_back(make<engine::Sprite>(unfilledDotImage));
        dots.back()->setPositionX(x);
        addChild(dots.back());
    }
    setContentSize({dots.back()->boundingBox().maxX(), dots.back()->getContentSize().height});
}

void PositionIndicator::setSelectedItem(int index) {
    for (int i = 0; i < int(dots.size()); ++i)
        dots[i]->setDisplayFrame(i == index && filledDotImage ? filledDotImage : unfilledDotImage);
}

DrawnNodes PositionIndicator::getDrawnNodes() {
    auto looks = PageItemContainer::getDrawnNodes();
    for (const auto& dot : dots) looks.push_back(dot.get());
    return looks;
}

void PositionIndicator::drawWithChildren(engine::Renderer& renderer, const Affine& parent) {
    const bool isClipped = dynamic_cast<PMScrollContainer*>(getParent());
    const Rect clip = isClipped ? renderer.popClip() : Rect();
    PageItemContainer::drawWithChildren(renderer, parent);
    if (isClipped) renderer.pushClipIgnoringOuterClips(clip);
}

} // namespace pagemoor
