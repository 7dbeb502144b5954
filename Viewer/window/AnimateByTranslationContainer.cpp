#include "Viewer/window/AnimateByTranslationContainer.h"

#include "platform/android/PlatformSpecifics.h"

namespace pagemoor {

bool AnimateButton::pageitemOnTouchBegan(Point point) {
    BaseButton::pageitemOnTouchBegan(point);
    scheduleOnce("change", 0, [this](float) {
        if (auto* container = findParent<AnimateByTranslationContainer>())
            container->changeAnimate(getDTOAs<DTOAnimateButton>()->getFunction());
    });
    return true;
}

AnimateByTranslationContainer::AnimateByTranslationContainer(Page& page,
                                                             Ptr<DTOAnimateByTranslationContainer> record)
    : SlideWindowContainer(page, record), record(record),
      currentAnimationIndex(record->getCurrentAnimateIndex()),
      animationCount(int(record->getAnimateItens().size())) {
    if (currentAnimationIndex < 0 || currentAnimationIndex >= animationCount) currentAnimationIndex = 0;
    addButton(record->getButtonNext());
    addButton(record->getButtonBack());
    addAnimate();
}

void AnimateByTranslationContainer::addButton(const Ptr<DTOAnimateButton>& record) {
    if (!record) return;
    buttons.push_back(make<AnimateButton>(getPage(), record));
    addItem(buttons.back());
}

void AnimateByTranslationContainer::addAnimate() {
    removeAllWindows();
    if (auto windows = record->getSlideWindowsItens(); currentAnimationIndex < int(windows.size()))
        addWindows({windows[std::size_t(currentAnimationIndex)]});
    if (animationCount == 0) return;
    Ptr<DTOAnimateByTranslation> animation = record->getAnimateItens()[std::size_t(currentAnimationIndex)];
    currentAnimation = make<AnimateByTranslation>(getPage(), animation, record->getShapeWidth());
    addItem(currentAnimation);
    forceRunActionById(animation->getActionWhenTouch());
}

void AnimateByTranslationContainer::delAnimate() {
    std::erase(items, Ptr<PageItem>(currentAnimation));
    removeChild(currentAnimation.get());
    currentAnimation = nullptr;
}

// --- Change of the animation

void AnimateByTranslationContainer::enableButtons(bool enable) {
    for (const auto& button : buttons) button->setActive(enable);
}

void AnimateByTranslationContainer::changeAnimate(const std::string& direction) {
    if (isChangingAnimation || animationCount == 0) return;
    // The activity indicator must appear before the new animation is loaded, because the screen is not
    // updated while files are loaded.
    constexpr float timeToShow = 0.02f;
    isChangingAnimation = true;
    enableButtons(false);
    PlatformSpecifics::showActivityIndicator();
    scheduleOnce("remove", 0, [this, direction](float) {
        delAnimate();
        currentAnimationIndex =
            (currentAnimationIndex + (direction == "Next" ? 1 : animationCount - 1)) % animationCount;
        scheduleOnce("add", timeToShow, [this](float) { showNewAnimation(); });
    });
}

void AnimateByTranslationContainer::showNewAnimation() {
    constexpr float timeToLoad = 0.1f;
    addAnimate();
    scheduleOnce("enable", timeToLoad, [this](float) {
        isChangingAnimation = false;
        PlatformSpecifics::hideActivityIndicator();
        enableButtons(true);
    });
}

void AnimateByTranslationContainer::onExit() {
    SlideWindowContainer::onExit();
    if (std::exchange(isChangingAnimation, false)) PlatformSpecifics::hideActivityIndicator();
}

// --- Touches

bool AnimateByTranslationContainer::pageitemOnTouchBegan(Point point) {
    SlideWindowContainer::pageitemOnTouchBegan(point);
    touchedAnimation = isChangingAnimation ? nullptr : currentAnimation.get();
    if (auto* animation = touchedAnimation.get()) animation->animateBegan();
    return true;
}

void AnimateByTranslationContainer::onTouchMoved(Point point) {
    if (auto* animation = touchedAnimation.get())
        animation->animateMoved(convertOffsetToNodeSpace(lastFingerPosition, point));
    SlideWindowContainer::onTouchMoved(point);
}

void AnimateByTranslationContainer::onTouchEnded(Point point) {
    SlideWindowContainer::onTouchEnded(point);
    if (auto* animation = touchedAnimation.get()) animation->animateEnded(isDragged());
    touchedAnimation = nullptr;
}

} // namespace pagemoor
