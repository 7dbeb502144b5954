#pragma once

#include "DTO/motion/DTOAnimateWhileTouched.h"
#include "Viewer/item/OnTouchMove.h"
#include "engine/action/Animation.h"

namespace pagemoor {

/// Plays an animation with three parts while the item is touched. The first part plays once, the second part
/// repeats until the finger is lifted, and then the third part plays.
class AnimateWhileTouched : public OnTouchMove {
public:
    AnimateWhileTouched(PageItem& owner, const Ptr<DTOAnimateWhileTouched>& record);

    void onTouchStarted();
    void onTouchStoped();

    void onTouchBegan(const engine::Touch&) override { onTouchStarted(); }
    void onTouchEnded(const engine::Touch&) override { onTouchStoped(); }
    void onTouchLost() override { onTouchStoped(); }

private:
    Ptr<engine::Animation> touchStartAnimation, touchedAnimation, touchEndAnimation;
    /// The seconds from the end of the touch to the start of `touchEndAnimation`.
    float touchEndAnimationDelay;
};

} // namespace pagemoor
