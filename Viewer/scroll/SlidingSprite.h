#pragma once

#include "Viewer/plain/Sprite.h"
#include "Viewer/touch/Limits.h"

namespace pagemoor {

/// What scroll bars and their like are: a picture that goes to and fro between limits. Drags on it are its
/// own.
class SlidingSprite : public Sprite {
public:
    Size getRange() const { return limits.getRange(); }
    void translateOwner(Point way) { setPosition(limits.hold(getPosition() + way)); }
    /// Back to where it began.
    void clear() { setPosition(getOriginalPosition()); }

protected:
    template <class Description>
    SlidingSprite(Page& page, const Ptr<Description>& dto) : Sprite(page, dto), limits(*dto) {}
    const PlaneLimits& getLimits() const { return limits; }
    bool forwardsDrags() const override { return false; }
    bool scrollsByDrags() const override { return true; }
    Point getScrolled() override { return getPosition(); }

private:
    PlaneLimits limits;
};

/// How far a scroll bar goes when what it scrolls goes some way, or the other way about: against it, as far
/// in proportion to the room that each has. Without room nothing moves.
inline float convertWay(float way, float room, float otherRoom) {
    return room == 0 ? 0 : -way * otherRoom / room;
}

} // namespace pagemoor
