#pragma once

#include "DTO/motion/DTODragWithScale.h"
#include "Viewer/item/OnTouchMove.h"
#include "Viewer/touch/Limits.h"

namespace pagemoor {

/// The item follows the finger, within its limits and no further than a radius from where it was placed.
class Drag : public OnTouchMove {
public:
    Drag(PageItem& owner, const Ptr<DTODrag>& description);

    // --- Games change these while they run
    void setDoNotDragX(bool locked) { lockX = locked; }
    void setDoNotDragY(bool locked) { lockY = locked; }
    void setLowXlimit(float limit) { limits.x.low = limit; }
    void setHighXlimit(float limit) { limits.x.high = limit; }
    void setLowYlimit(float limit) { limits.y.low = limit; }
    void setHighYlimit(float limit) { limits.y.high = limit; }

    void translateOwner(Point way);

    void onTouchBegan(const engine::Touch& touch) override;
    void onTouchMoved(const engine::Touch& touch) override;
    void onTouchPressed() override;
    void onCarriedAlong(Point way) override;
    void onEnter() override;

protected:
    /// The finger leads the item, whatever else was moving it.
    virtual void holdOwner();
    /// What begins after the finger came down, and brings the item to a place, takes it out of the hand until
    /// a finger comes down anew.
    virtual bool isInHand() const { return owner.getPlacedSince() < began; }

    Point start;
    Point dragged; ///< how far the finger has it out of its place
    float radiusLimit;
    bool moved = false; ///< the finger, since it is on the item

private:
    /// Since the last time. What the item lies in may have gone on under it.
    Point getWayToFinger();

    PlaneLimits limits;
    bool lockX, lockY;
    Point finger;       ///< in the world
    Point grip;         ///< where it was at the last step, in what the item lies in
    unsigned began = 0; ///< the frame in which it came down
};

/// Shrinks on the way to its right place.
class DragWithScale : public Drag {
public:
    DragWithScale(PageItem& owner, const Ptr<DTODragWithScale>& description);
    /// Between these two places it grows or shrinks.
    void setWay(Point from, Point to) { begin = from, rightPosition = to; }
    void onTouchPressed() override;

private:
    float minScale;
    Point begin, rightPosition;
};

} // namespace pagemoor
