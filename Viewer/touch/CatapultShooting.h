#pragma once

#include "DTO/motion/DTOCatapultShooting.h"
#include "Viewer/touch/Drag.h"

namespace pagemoor {

/// A catapult. The reader pulls the item back, and it flies in the opposite direction when the finger is
/// lifted. If it was not pulled far enough, it only returns to its position. The item cannot be touched until
/// it has stopped.
class CatapultShooting : public Drag {
public:
    CatapultShooting(PageItem& owner, const Ptr<DTOCatapultShooting>& record);

    void onTouchBegan(const engine::Touch& touch) override;
    void onTouchMoved(const engine::Touch& touch) override;
    void onTouchEnded(const engine::Touch& touch) override;
    void onTouchLost() override;
    void onTouchPressed() override;

private:
    /// Returns true, so that the reader can pull the item back even while an action moves it.
    bool followsFinger() const override { return true; }
    /// Returns the point on the flight line that has the same x coordinate as `p`, or the same y coordinate
    /// if the flight line is steep.
    Point moveByEquation(Point p) const;
    void shootItem(Point pulledOffset);

    float duration;
    /// If the book sets a "Direction Vector", `hasDirection` is true. The item then ignores movements of the
    /// finger that deviate from `directionAngle` by more than `maxAngleDeviation`. Both angles are in
    /// degrees.
    float maxAngleDeviation;
    bool hasDirection, isFlightLineSteep;
    float directionAngle, flightLineSlope;
};

} // namespace pagemoor
