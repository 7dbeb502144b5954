#pragma once

#include "DTO/motion/DTOAnimateByRotation.h"
#include "Viewer/item/OnTouchMove.h"
#include "Viewer/plain/AnimateByControl.h"

namespace pagemoor {

/// Shows the frames of an animation while a finger moves around a centre. One full rotation shows all frames.
class AnimateByRotation : public OnTouchMove {
public:
    AnimateByRotation(PageItem& owner, const Ptr<DTOAnimateByRotation>& record)
        : OnTouchMove(owner, record), record(record) {}

    void pageitemOnTouchBegan(const engine::Touch&) override { panOverride.preventPanning(); }
    void onTouchMoved(const engine::Touch& touch) override;
    void onEnter() override;
    bool changesItemInPlace() const override { return true; }

private:
    Ptr<DTOAnimateByRotation> record;
    std::unique_ptr<AnimateByControl> frameSelector;
    float rotationAngle = 0; ///< the rotation of the finger so far, in radians, up to one full rotation
};

} // namespace pagemoor
