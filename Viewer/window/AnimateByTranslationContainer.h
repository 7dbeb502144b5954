#pragma once

#include "DTO/widget/DTOAnimateButton.h"
#include "DTO/widget/DTOAnimateByTranslationContainer.h"
#include "Viewer/plain/BaseButton.h"
#include "Viewer/window/AnimateByTranslation.h"
#include "Viewer/window/SlideWindowContainer.h"

namespace pagemoor {

/// The button that goes to the next animation, or back.
class AnimateButton : public BaseButton {
public:
    using BaseButton::BaseButton;
    bool pageitemOnTouchBegan(Point point) override;
};

/// Shows one of several animations that a finger winds, each with a slide window of its own, and takes the
/// touches for it.
class AnimateByTranslationContainer : public SlideWindowContainer {
public:
    AnimateByTranslationContainer(Page& page, Ptr<DTOAnimateByTranslationContainer> dto);

    /// Forwards for "Next", else backwards. Ignored while another change is under way.
    void changeAnimate(const std::string& direction);
    /// Takes the shape of the description again, in place of what became of it.
    void renewShape() { setShape(getDTO()->getDtoShape()); }

    bool pageitemOnTouchBegan(Point point) override;
    void onTouchMoved(Point point) override;
    void onTouchEnded(Point point) override;
    bool answersDrags() const override { return current.get(); }
    void onExit() override;
    bool wasTouched() override { return PageItem::wasTouched(); }

private:
    void addButton(const Ptr<DTOAnimateButton>& description);
    void addAnimate();
    void delAnimate();
    void finishChange();
    void enableButtons(bool enable);

    Ptr<DTOAnimateByTranslationContainer> description;
    int index, count;
    Ptr<AnimateByTranslation> current; ///< null without animations, and during a change
    WeakPtr<AnimateByTranslation> held;
    std::vector<Ptr<AnimateButton>> buttons;
    bool changing = false;
};

} // namespace pagemoor
