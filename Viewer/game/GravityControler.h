#pragma once

#include "DTO/game/DTOGravityControler.h"
#include "DTO/physics/DTOGravityLever.h"
#include "Viewer/game/GameSound.h"
#include "Viewer/plain/PageItemContainer.h"
#include "Viewer/plain/Sprite.h"

namespace pagemoor {

class GravityControler;

/// The lever that turns gravity on and off. The reader drags or taps it.
class GravityLever : public Sprite {
public:
    GravityLever(Page& page, Ptr<DTOGravityLever> record, GravityControler& controller);

    bool pageitemOnTouchBegan(Point point) override;
    void onTouchMoved(Point point) override;
    void onTouchEnded(Point point) override;
    bool reactsToDrags() const override { return true; }

private:
    bool shouldTurnGravityOn() const;
    void setGravityOn(bool on);
    Point getLeverPosition(bool gravityOn) const {
        return (gravityOn ? withGravityPosition : noGravityPosition) + getOffsetForScreenSize();
    }

    GravityControler& controller; ///< owns this lever
    Point noGravityPosition, withGravityPosition;
    GameSound gravityOnSound, gravityOffSound;
    Point firstTouch, previousTouch, lastTouch; ///< positions of the finger during the latest touch
    bool isGravityOn = false;
    bool wasGravityOnBeforeTouch = false;
};

/// A container with a lever that turns gravity on and off. While gravity is on, the items in the container
/// fall. When it is turned off, they return to their original positions.
class GravityControler : public PageItemContainer, public GravityOwner {
public:
    GravityControler(Page& page, Ptr<DTOGravityControler> record);

    /// Turns gravity off or on for all items in the container.
    void gravityControler(bool turnOff);

    bool isGravityOff() const override { return noGravity; }
    std::vector<PageItem*> getOrderedItems() override;

private:
    void startOrStopFalling(PageItem& item);

    Ptr<GravityLever> lever;
    bool noGravity = true;
};

} // namespace pagemoor
