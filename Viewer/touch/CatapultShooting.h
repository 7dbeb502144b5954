#pragma once

#include "DTO/motion/DTOCatapultShooting.h"
#include "Viewer/touch/Drag.h"

namespace pagemoor {

/// Pulled back and let go, the item flies the other way, along a line if the description gives it one. When
/// it was not pulled far enough it only goes back. Nobody can touch it until it rests.
class CatapultShooting : public Drag {
public:
    CatapultShooting(PageItem& owner, const Ptr<DTOCatapultShooting>& description);

    void onTouchBegan(const engine::Touch& touch) override;
    void onTouchMoved(const engine::Touch& touch) override;
    void onTouchEnded(const engine::Touch& touch) override;
    void onTouchLost() override;
    void onTouchPressed() override;

private:
    /// What is pulled is shot, whatever it has met meanwhile.
    bool isInHand() const override { return true; }
    /// The point of the line above, below or beside this one.
    Point moveByEquation(Point p) const;
    void shoot(Point pulled);

    float duration, degreesLimit;
    bool hasDirection, vertical;
    float directionAngle, slope;
};

} // namespace pagemoor
