#pragma once

#include "Viewer/plain/Sprite.h"
#include "Viewer/touch/Limits.h"

namespace pagemoor {

/// A sprite that can be dragged within limits, such as a scroll bar. A drag on this sprite does not scroll
/// the container around it.
class SlidingSprite : public Sprite {
public:
    Size getRange() const { return limits.getRange(); }
    void translateOwner(Point offset) { setPosition(limits.clamp(getPosition() + offset)); }
    /// Moves the sprite back to its original position.
    void clear() { setPosition(getOriginalPosition()); }

protected:
    template <class Description>
    SlidingSprite(Page& page, const Ptr<Description>& record) : Sprite(page, record), limits(*record) {}
    const PlaneLimits& getLimits() const { return limits; }
    bool letsContainerScroll() const override { return false; }
    bool scrollsByDrags() const override { return true; }
    Point getScrollPosition() override { return getPosition(); }

private:
    PlaneLimits limits;
};

/// Converts a movement of the content to a movement of its scroll bar, or the reverse. The content and the
/// bar move in opposite directions. `fromRange` is the total distance available for the given movement, and
/// `toRange` is the total distance available for the result. Returns 0 if `fromRange` is 0.
inline float convertScrollDistance(float distance, float fromRange, float toRange) {
    return fromRange == 0 ? 0 : -distance * toRange / fromRange;
}

} // namespace pagemoor
