#pragma once

#include "DTO/motion/DTOFollowTouchPosition.h"
#include "Viewer/item/OnTouchMove.h"
#include "Viewer/touch/Limits.h"

namespace pagemoor {

/// Looks where the page is touched: moves a few points that way, as the pupils of an eye do.
class FollowTouchPosition : public NotCollidesTouch {
public:
    FollowTouchPosition(PageItem& owner, const DTOFollowTouchPosition& description);
    void onTouchBegan(const engine::Touch& touch) override;

private:
    PageItem& owner;
    PlaneLimits limits;
};

} // namespace pagemoor
