#pragma once

#include "DTO/motion/DTOAnimateByRotation.h"
#include "Viewer/item/OnTouchMove.h"
#include "Viewer/plain/AnimateByControl.h"

namespace pagemoor {

/// Shows the frames of an animation while a finger moves around a centre. One full rotation shows all frames.
class AnimateByRotation : public OnTouchMove {
public:
    AnimateByRotation(PageItem& owner, const Ptr<DTOAnimateByRotation>& description)
        : OnTouchMove(owner, description), description(description) {}

    void pageitemOnTouchBegan(const engine::Touch&) override { pan.stopPan(); }
    void onTouchMoved(const engine::Touch& touch) override;
    void onEnter() override;
    bool keepsDrags() const override { return true; }

private:
    Ptr<DTOAnimateByRotation> description;
    std::unique_ptr<AnimateByControl> control;
    float turned = 0; ///< the rotation of the finger so far, in radians, up to one full rotation
};

} // namespace pagemoor
