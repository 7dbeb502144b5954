#pragma once

#include "DTO/motion/DTOPMHorizontalScroll.h"
#include "DTO/motion/DTOPMScroll.h"
#include "DTO/motion/DTOPMVerticalScroll.h"
#include "Viewer/item/DragScroller.h"
#include "Viewer/item/OnTouchMove.h"
#include "engine/scene/InertialMotion.h"

namespace pagemoor {

class PMScrollContainer;

/// The settings and limits for scrolling a container along one axis, horizontal or vertical.
class PMScrollAxis {
public:
    virtual ~PMScrollAxis() = default;

    /// Returns the length of the content.
    float getContainerSize() const { return containerSize; }
    void setContainerSize(float size) { containerSize = size; }
    void restoreContainerSize() { containerSize = originalContainerSize; }
    bool isCircular() const { return wrapsAround; }
    float getDamping() const { return damping; }

    /// Stores the current position of the first item as the beginning of the content.
    void setLimits(PMScrollContainer& container);
    /// Scrolls the items by `distance`, as far as the limits allow, and returns how far they have moved. If
    /// the "Scroll Type" is "Rotation", the items keep their positions, and each item is rotated by
    /// `distance` degrees.
    float translationItems(PMScrollContainer& container, float distance);
    /// If the items must return to the limits, starts to move them back and returns true. Otherwise returns
    /// false.
    bool returnToLimits(PMScrollContainer& container);

protected:
    template <class Description>
    PMScrollAxis(const Description& record, float Point::*coordinate, float overscroll);

    /// The range in which the first item must be when the scrolling has ended.
    struct Range {
        float lowest, highest;
    };
    virtual Range getRange(const PMScrollContainer& container) const = 0;
    virtual float getFirstItemPosition(const PMScrollContainer& container) const = 0;

    float initialFirstItemPosition = 0;
    float damping = 1, padding = 0;

private:
    /// Returns the result of `getRange`. If the container snaps to its items, the result also includes the
    /// positions in which one of the items is in the middle of the view. `first` is the current position of
    /// the first item.
    Range getRangeWithSnapPositions(const PMScrollContainer& container, float first) const;
    void scrollAndWrapItems(PMScrollContainer& container, float distance);

    float Point::*const coordinate;
    const float overscroll;
    const float originalContainerSize;
    float containerSize, directionSign;
    bool rotatesInsteadOfMoving, wrapsAround, returnToLimitsEnabled;
};

class PMHorizontalScroll : public PMScrollAxis {
public:
    explicit PMHorizontalScroll(const DTOPMHorizontalScroll& record);

private:
    Range getRange(const PMScrollContainer& container) const override;
    /// Returns the position of the first item. Movements by actions only count if they have moved all items.
    /// Otherwise a bird that flies away would change how far the reader can scroll.
    float getFirstItemPosition(const PMScrollContainer& container) const override;
};

/// The vertical axis. The items begin at the top of the view and continue below it.
class PMVerticalScroll : public PMScrollAxis {
public:
    explicit PMVerticalScroll(const DTOPMVerticalScroll& record);

private:
    Range getRange(const PMScrollContainer& container) const override;
    float getFirstItemPosition(const PMScrollContainer& container) const override;
};

/// Scrolls the items of a `PMScrollContainer` with a finger. The direction of the first movement decides
/// between horizontal and vertical scrolling. With "Enable Inertia", the items continue to slide after the
/// finger is lifted. With "Use Move Effect", they return if they were pulled past an end.
class PMScroll : public OnTouchMove, public DragScroller {
public:
    PMScroll(PageItem& owner, const Ptr<DTOPMScroll>& record);

    /// The next two functions return null if the book does not define the axis.
    PMHorizontalScroll* getHorizontalAxis() const { return horizontalAxis.get(); }
    PMVerticalScroll* getVerticalAxis() const { return verticalAxis.get(); }
    bool isCircular() const;
    bool hasInertia() const { return inertiaEnabled; }
    bool isFree() const override { return !inertialMotion.isDragged(); }
    void setEnabled(bool newValue) { enabled = newValue; }
    /// Returns the velocity in points per frame.
    Point getVelocity() const { return inertialMotion.getSpeed(); }
    void setVelocity(Point newVelocity) { inertialMotion.setSpeed(newVelocity); }

    /// Stores where the content begins. Further calls have no effect until `clear` is called.
    void setLimits();
    /// Deletes the stored limits. Must be called before the container gets other items.
    void clear();
    /// Begins a touch on the scroll bar. If the bar can only move along one axis, selects this axis.
    /// `barRange` is the distance between the two end positions of the scroll bar.
    void beginScrollBarDrag(Size barRange);
    /// Selects the axis for the current touch. If the book defines both axes, `movement` must be longer than
    /// `minDistance`.
    void takeDecision(Point movement, float minDistance = 3);
    /// Scrolls the items, and returns how far they have moved.
    Point translationItems(Point offset);
    /// Returns how far the items must move when the scroll bar moves by `barOffset`. `range` is the distance
    /// between the two end positions of the scroll bar, and `view` is the size of the visible area.
    Point convertTranslation(Point barOffset, Size range, Size view) const;
    /// Moves the items back to the limits if they were pulled beyond them and no finger is scrolling.
    void returnToLimits();

    void onTouchBegan(const engine::Touch&) override { onFingerDown(owner); }
    void onTouchMoved(const engine::Touch& touch) override;
    void onTouchEnded(const engine::Touch&) override { onFingerLifted(owner); }
    void onTouchLost() override { onDragCancelled(owner); }
    void onFrameDuringDrag() override { onTouchPressed(); }
    bool scrollsHorizontally() const override { return horizontalAxis != nullptr; }
    bool scrollsVertically() const override { return verticalAxis != nullptr; }
    void update(float dt) override;

private:
    void beginDrag() override;
    Point scrollWithFinger(Point from, Point to) override;
    void endDrag(bool wasDragged) override;
    void cancelDrag() override;
    void moveScrollBar(Point itemOffset);

    std::unique_ptr<PMHorizontalScroll> horizontalAxis;
    std::unique_ptr<PMVerticalScroll> verticalAxis;
    PMScrollAxis* activeAxis = nullptr;     ///< the axis of the current touch, or null until it is selected
    PMScrollContainer* container = nullptr; ///< the owner, or null until `setLimits` is called
    bool inertiaEnabled, enabled = true;
    Point totalFingerMovement; ///< the total movement of the finger in this touch
    engine::InertialMotion<Point> inertialMotion;
};

} // namespace pagemoor
