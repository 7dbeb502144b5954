#pragma once

#include "DTO/motion/DTOPMRotation.h"
#include "Viewer/item/OnTouchMove.h"
#include "engine/scene/Glide.h"

namespace pagemoor {

/// Turns the item with the finger, about its anchor or another centre, and lets it spin on.
class PMRotation : public OnTouchMove {
public:
    PMRotation(PageItem& owner, const Ptr<DTOPMRotation>& description);

    void onTouchBegan(const engine::Touch& touch) override;
    void onTouchMoved(const engine::Touch& touch) override;
    void onTouchEnded(const engine::Touch& touch) override;
    void onTouchPressed() override;
    void update(float dt) override;
    bool keepsDrags() const override { return true; }

private:
    Point onPage(Point world) const;
    void turn(float radians);

    Ptr<DTOPMRotation> description;
    Point centre, last, lastInFrame; ///< in the page's own space, which the reader may move and zoom
    engine::Glide<float> glide;      ///< in radians
};

} // namespace pagemoor
