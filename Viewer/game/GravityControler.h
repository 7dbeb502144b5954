#pragma once

#include "DTO/game/DTOGravityControler.h"
#include "DTO/physics/DTOGravityLever.h"
#include "Viewer/game/GameSound.h"
#include "Viewer/plain/PageItemContainer.h"
#include "Viewer/plain/Sprite.h"

namespace pagemoor {

class GravityControler;

/// Thrown over by a drag or a tap.
class GravityLever : public Sprite {
public:
    GravityLever(Page& page, Ptr<DTOGravityLever> dto, GravityControler& controller);

    bool pageitemOnTouchBegan(Point point) override;
    void onTouchMoved(Point point) override;
    void onTouchEnded(Point point) override;
    bool answersDrags() const override { return true; }

private:
    bool wasThrownOn() const;
    void setGravityOn(bool on);

    GravityControler& controller; ///< keeps its lever
    Point noGravityPosition, withGravityPosition;
    GameSound turnOnSound, turnOffSound;
    Point previousTouch, lastTouch;
    bool isGravityOn = false;
    bool wasGravityOn = false; ///< as the finger came down
};

/// Its items hang still until the lever lets them fall, and fly home when it is thrown back.
class GravityControler : public PageItemContainer, public BodyOwner {
public:
    GravityControler(Page& page, Ptr<DTOGravityControler> dto);

    /// Takes the gravity away, or gives it.
    void gravityControler(bool takeAway);

    bool holdsItems() const override { return noGravity; }
    std::vector<PageItem*> getOrderedItems() override;

private:
    void holdOrRelease(PageItem& item);

    Ptr<GravityLever> lever;
    bool noGravity = true;
};

} // namespace pagemoor
