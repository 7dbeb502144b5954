#pragma once

#include "DTO/motion/DTOPMHorizontalScroll.h"
#include "DTO/motion/DTOPMScroll.h"
#include "DTO/motion/DTOPMVerticalScroll.h"
#include "Viewer/item/OnTouchMove.h"
#include "Viewer/item/RowDrag.h"
#include "engine/scene/Glide.h"

namespace pagemoor {

class PMScrollContainer;

/// One of the two ways in which a container scrolls.
class PMScrollAxis {
public:
    virtual ~PMScrollAxis() = default;

    /// How much there is to scroll through.
    float getContainerSize() const { return containerSize; }
    void setContainerSize(float size) { containerSize = size; }
    void restoreContainerSize() { containerSize = describedSize; }
    bool circulates() const { return circulate; }
    float getDamping() const { return damping; }

    /// Takes where the items are now for their beginning.
    void setLimits(PMScrollContainer& container);
    /// Moves or turns the items as far as they may go, and answers how far that was.
    float translationItems(PMScrollContainer& container, float way);
    /// Slides items that were pulled past an end back to it. Answers whether there was need to.
    bool slideHome(PMScrollContainer& container);

protected:
    template <class Description>
    PMScrollAxis(const Description& description, float Point::*along, float overscroll);

    /// Where the first item may rest.
    struct Range {
        float least, most;
    };
    virtual Range getRange(const PMScrollContainer& container) const = 0;
    virtual float getFirst(const PMScrollContainer& container) const = 0;

    float low = 0; ///< where the first item began
    float damping = 1, padding = 0;

private:
    void circulateItems(PMScrollContainer& container, float way);

    float Point::*const along;
    const float overscroll;
    const float describedSize;
    float containerSize, direction;
    bool turns, circulate, useMoveEffect;
};

class PMHorizontalScroll : public PMScrollAxis {
public:
    explicit PMHorizontalScroll(const DTOPMHorizontalScroll& description);

private:
    Range getRange(const PMScrollContainer& container) const override;
    float getFirst(const PMScrollContainer& container) const override;
};

/// Its items begin at the top of the view and go on below it.
class PMVerticalScroll : public PMScrollAxis {
public:
    explicit PMVerticalScroll(const DTOPMVerticalScroll& description);

private:
    Range getRange(const PMScrollContainer& container) const override;
    float getFirst(const PMScrollContainer& container) const override;
};

/// Scrolls the items of its owner, a `PMScrollContainer`: they follow the finger along the axis in which it
/// set out, go on when it lets them go, and come back when they were pulled past an end.
class PMScroll : public OnTouchMove, public RowDrag {
public:
    PMScroll(PageItem& owner, const Ptr<DTOPMScroll>& description);

    /// Null when the description lacks it.
    PMHorizontalScroll* getHorizontal() const { return horizontal.get(); }
    PMVerticalScroll* getVertical() const { return vertical.get(); }
    bool isCircular() const;
    bool hasInertia() const { return inertia; }
    /// No finger holds it.
    bool isFree() const { return !glide.isHeld(); }
    void setEnabled(bool e) { enabled = e; }
    /// Points a frame.
    Point getVelocity() const { return glide.getSpeed(); }
    void setVelocity(Point v) { glide.setSpeed(v); }

    /// Finds the items' beginning, once until `clear`.
    void setLimits();
    /// Other items are coming.
    void clear();
    /// Chooses the axis for a gesture, once it has gone far enough to tell.
    void takeDecision(Point wholeWay);
    /// Answers how far the items went.
    Point translationItems(Point way);
    /// How far the items go when the scroll bar goes `way` of its range.
    Point convertTranslation(Point way, Size range, Size view) const;
    /// Items that were pulled past an end come back to it, unless a finger still holds them there.
    void slideHome();

    void onTouchBegan(const engine::Touch&) override { fingerBegan(owner); }
    void onTouchMoved(const engine::Touch& touch) override;
    void onTouchEnded(const engine::Touch&) override { fingerEnded(owner); }
    void onTouchLost() override { fingerLost(owner); }
    void dragPressed() override { onTouchPressed(); }
    void update(float dt) override;

private:
    void hold() override;
    Point drag(Point from, Point to) override;
    void letGo() override;
    void drop() override;
    void moveScrollBar(Point way);

    std::unique_ptr<PMHorizontalScroll> horizontal;
    std::unique_ptr<PMVerticalScroll> vertical;
    PMScrollAxis* active = nullptr;         ///< the axis of this gesture, once it is decided
    PMScrollContainer* container = nullptr; ///< the owner, once its limits are known
    bool inertia, enabled = true;
    Point wholeWay; ///< of the finger in this gesture
    engine::Glide<Point> glide;
};

} // namespace pagemoor
