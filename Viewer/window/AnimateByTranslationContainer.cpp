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
                                                             Ptr<DTOAnimateByTranslationContainer> dto)
    : SlideWindowContainer(page, dto), description(dto), index(dto->getCurrentAnimateIndex()),
      count(int(dto->getAnimateItens().size())) {
    if (index < 0 || index >= count) index = 0;
    addButton(dto->getButtonNext());
    addButton(dto->getButtonBack());
    addAnimate();
}

void AnimateByTranslationContainer::addButton(const Ptr<DTOAnimateButton>& button) {
    if (!button) return;
    buttons.push_back(make<AnimateButton>(getPage(), button));
    addItem(buttons.back());
}

void AnimateByTranslationContainer::addAnimate() {
    removeAllWindows();
    if (auto windows = description->getSlideWindowsItens(); index < int(windows.size()))
        addWindows({windows[std::size_t(index)]});
    if (count == 0) return;
    Ptr<DTOAnimateByTranslation> animation = description->getAnimateItens()[std::size_t(index)];
    current = make<AnimateByTranslation>(getPage(), animation, description->getShapeWidth());
    addItem(current);
    forceRunActionById(animation->getActionWhenTouch());
}

void AnimateByTranslationContainer::delAnimate() {
    std::erase(items, Ptr<PageItem>(current));
    removeChild(current.get());
    current = nullptr;
}

// --- Change of the animation

void AnimateByTranslationContainer::enableButtons(bool enable) {
    for (const auto& button : buttons) button->setActive(enable);
}

void AnimateByTranslationContainer::changeAnimate(const std::string& direction) {
    if (isChangingAnimation || count == 0) return;
    // The activity indicator must appear before the new animation is loaded, because the screen is not
    // updated while files are loaded.
    constexpr float timeToShow = 0.02f;
    isChangingAnimation = true;
    enableButtons(false);
    PlatformSpecifics::showActivityIndicator();
    scheduleOnce("remove", 0, [this, direction](float) {
        delAnimate();
        index = (index + (direction == "Next" ? 1 : count - 1)) % count;
        scheduleOnce("add", timeToShow, [this](float) { finishAnimationChange(); });
    });
}

void AnimateByTranslationContainer::finishAnimationChange() {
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
    touchedAnimation = isChangingAnimation ? nullptr : current.get();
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
    if (auto* animation = touchedAnimation.get()) animation->animateEnded();
    touchedAnimation = nullptr;
}

} // namespace pagemoor
