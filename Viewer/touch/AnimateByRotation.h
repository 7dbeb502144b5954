#pragma once

#include "DTO/motion/DTOAnimateByRotation.h"
#include "Viewer/item/OnTouchMove.h"
#include "Viewer/plain/AnimateByControl.h"

namespace pagemoor {

/// The finger winds through the pictures of a squares item: one turn around the centre shows them all.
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
    float turned = 0; ///< radians, up to a whole turn
};

} // namespace pagemoor
