#pragma once

#include "DTO/game/DTOBug.h"
#include "Viewer/game/SpriteFactory.h"

namespace pagemoor {

class BugKillingGame;

/// Crawls over the page in wobbling lines, turns back at the edges, and wants to be tapped.
class Bug : public Sprite, public FactoryItem {
public:
    Bug(Page& page, SpriteFactory& factory, const Ptr<DTOBug>& dto);
    /// The kind that the description is of.
    static Ptr<Bug> bugWithDTO(Page& page, SpriteFactory& factory, const Ptr<DTOBug>& dto);

    void removeSprite() override;
    void showDestroySprite(const Ptr<engine::Action>& animation) override;
    /// It stops where it is, and no finger hits it any more.
    void setDestroyed();

    void onEnter() override;
    void update(float dt) override;
    bool pageitemOnTouchBegan(Point point) override;

protected:
    /// What a kind does to the game when it was hit. Bugs of other factories have none.
    virtual void onDestroyed(BugKillingGame&) {}

private:
    Point getNewPosition(float turn);
    bool leavesPage(Point p) const;

    Ptr<engine::Sprite> destroySprite;
    float angle = 0; ///< radians to the left of straight up
    int speed;       ///< points in a sixtieth of a second
    float beat = 0;  ///< what has passed since its last step, in sixtieths of a second
    bool destroyed = false;
};

/// Scores.
class BadBug : public Bug {
public:
    using Bug::Bug;

private:
    void onDestroyed(BugKillingGame& game) override;
};

/// Ends the game.
class GoodBug : public Bug {
public:
    using Bug::Bug;

private:
    void onDestroyed(BugKillingGame& game) override;
};

/// Lets five bad ones out.
class BigBadBug : public Bug {
public:
    using Bug::Bug;

private:
    void onDestroyed(BugKillingGame& game) override;
};

/// Lets five good ones out.
class BigGoodBug : public Bug {
public:
    using Bug::Bug;

private:
    void onDestroyed(BugKillingGame& game) override;
};

} // namespace pagemoor
