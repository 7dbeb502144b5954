#pragma once

#include "DTO/motion/DTOAnimateWhileTouched.h"
#include "Viewer/item/OnTouchMove.h"
#include "engine/action/Animation.h"

namespace pagemoor {

/// Plays pictures while the item is held: some once as it begins, others over and over, the last ones when it
/// is let go.
class AnimateWhileTouched : public OnTouchMove {
public:
    AnimateWhileTouched(PageItem& owner, const Ptr<DTOAnimateWhileTouched>& description);

    void onTouchStarted();
    void onTouchStoped();

    void onTouchBegan(const engine::Touch&) override { onTouchStarted(); }
    void onTouchEnded(const engine::Touch&) override { onTouchStoped(); }
    void onTouchLost() override { onTouchStoped(); }

private:
    Ptr<engine::Animation> started, held, finished;
    float delay;
};

} // namespace pagemoor
