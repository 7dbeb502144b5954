#pragma once

#include "DTO/motion/DTOFollowTouchPosition.h"
#include "Viewer/item/OnTouchMove.h"
#include "Viewer/touch/Limits.h"

namespace pagemoor {

/// Moves the item a few points towards the position that is touched on the page. Books use it for the pupils
/// of eyes.
class FollowTouchPosition : public NotCollidesTouch {
public:
    FollowTouchPosition(PageItem& owner, const DTOFollowTouchPosition& record);
    void onTouchBegan(const engine::Touch& touch) override;

private:
    PageItem& owner;
    PlaneLimits limits;
};

} // namespace pagemoor
