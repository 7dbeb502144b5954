#pragma once

#include "Viewer/plain/Sprite.h"
#include "Viewer/touch/Limits.h"

namespace pagemoor {

/// The base class of scroll bars: a sprite that can be dragged within limits. A drag on it does not scroll
/// the content around it.
class SlidingSprite : public Sprite {
public:
    Size getRange() const { return limits.getRange(); }
    void translateOwner(Point offset) { setPosition(limits.clamp(getPosition() + offset)); }
    /// Moves the sprite back to its original position.
    void clear() { setPosition(getOriginalPosition()); }

protected:
    template <class Description>
    SlidingSprite(Page& page, const Ptr<Description>& dto) : Sprite(page, dto), limits(*dto) {}
    const PlaneLimits& getLimits() const { return limits; }
    bool letsContainerScroll() const override { return false; }
    bool scrollsByDrags() const override { return true; }
    Point getScrollPosition() override { return getPosition(); }

private:
    PlaneLimits limits;
};

/// Converts a movement of the content to a movement of its scroll bar, or the reverse. Both move in opposite
/// directions, in proportion to their ranges. Returns 0 if there is no range.
inline float convertScrollDistance(float distance, float fromRange, float toRange) {
    return fromRange == 0 ? 0 : -distance * toRange / fromRange;
}

} // namespace pagemoor
