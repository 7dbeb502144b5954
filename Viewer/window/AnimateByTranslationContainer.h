#pragma once

#include "DTO/widget/DTOAnimateButton.h"
#include "DTO/widget/DTOAnimateByTranslationContainer.h"
#include "Viewer/plain/BaseButton.h"
#include "Viewer/window/AnimateByTranslation.h"
#include "Viewer/window/SlideWindowContainer.h"

namespace pagemoor {

/// A button that shows the next or the previous animation.
class AnimateButton : public BaseButton {
public:
    using BaseButton::BaseButton;
    bool pageitemOnTouchBegan(Point point) override;
};

/// Shows one of several animations, together with a window that slides in and out (`SlideWindow`). The
/// animation runs while the reader moves a finger on this container.
class AnimateByTranslationContainer : public SlideWindowContainer {
public:
    AnimateByTranslationContainer(Page& page, Ptr<DTOAnimateByTranslationContainer> record);

    /// Shows the next animation if `direction` is "Next", otherwise the previous one. Has no effect while the
    /// container is already changing its animation.
    void changeAnimate(const std::string& direction);
    /// Restores the touch area that the book defines.
    void renewShape() { setShape(getDTO()->getDtoShape()); }

    bool pageitemOnTouchBegan(Point point) override;
    void onTouchMoved(Point point) override;
    void onTouchEnded(Point point) override;
    bool reactsToDrags() const override { return currentAnimation.get(); }
    void onExit() override;
    bool wasTouched() override { return PageItem::wasTouched(); }

private:
    void addButton(const Ptr<DTOAnimateButton>& record);
    void addAnimate();
    void delAnimate();
    void showNewAnimation();
    void enableButtons(bool enable);

    Ptr<DTOAnimateByTranslationContainer> record;
    int currentAnimationIndex, animationCount;
    /// null for a moment during a change, or if the book defines no animations
    Ptr<AnimateByTranslation> currentAnimation;
    WeakPtr<AnimateByTranslation> touchedAnimation;
    std::vector<Ptr<AnimateButton>> buttons;
    bool isChangingAnimation = false;
};

} // namespace pagemoor
