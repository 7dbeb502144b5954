#pragma once

#include "DTO/game/DTOBug.h"
#include "Viewer/game/SpriteFactory.h"

namespace pagemoor {

class BugKillingGame;

/// A bug that crawls over the page until it is destroyed. It turns back at the edges of the page.
class Bug : public Sprite, public FactoryItem {
public:
    Bug(Page& page, SpriteFactory& factory, const Ptr<DTOBug>& record);
    /// Creates a bug of the subclass that matches the record.
    static Ptr<Bug> createFromRecord(Page& page, SpriteFactory& factory, const Ptr<DTOBug>& record);

    void removeSprite() override;
    void showDestroySprite(const Ptr<engine::Action>& animation) override;
    /// Stops the bug. Afterwards it does not react to touches.
    void setDestroyed();

    void onEnter() override;
    void update(float dt) override;
    bool pageitemOnTouchBegan(Point point) override;

protected:
    /// Called when the bug is destroyed, but only if it was created by a `BugKillingGame`.
    virtual void onDestroyed(BugKillingGame&) {}

private:
    Point getNewPosition(float angleChange);
    bool mustTurnBackAt(Point p) const;

    Ptr<engine::Sprite> imageWhenDestroyed;
    float angle = 0;                ///< the direction of movement in radians: 0 is up, and π/2 is left
    int speed;                      ///< the speed, in points per step of 1/60 second
    float unprocessedTimeSteps = 0; ///< in steps of 1/60 second
    bool destroyed = false;
};

/// A bug that scores a point when it is destroyed.
class BadBug : public Bug {
public:
    using Bug::Bug;

private:
    void onDestroyed(BugKillingGame& game) override;
};

/// A bug that ends the game when it is destroyed.
class GoodBug : public Bug {
public:
    using Bug::Bug;

private:
    void onDestroyed(BugKillingGame& game) override;
};

/// A bug that releases five bad bugs when it is destroyed.
class BigBadBug : public Bug {
public:
    using Bug::Bug;

private:
    void onDestroyed(BugKillingGame& game) override;
};

/// A bug that releases five good bugs when it is destroyed.
class BigGoodBug : public Bug {
public:
    using Bug::Bug;

private:
    void onDestroyed(BugKillingGame& game) override;
};

} // namespace pagemoor
