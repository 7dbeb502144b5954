#pragma once

#include "DTO/game/DTOBugKillingGame.h"
#include "Viewer/game/SpriteFactory.h"

namespace pagemoor {

/// A game in which the reader taps bugs for one minute. A bad bug scores a point, a big bug releases five
/// more bugs, and a good bug ends the game.
class BugKillingGame : public SpriteFactory {
public:
    BugKillingGame(Page& page, Ptr<DTOBugKillingGame> record);

    void showManyBadBugs(Point place);
    void showManyGoodBugs(Point place);
    void updateScore(); ///< adds one point
    void endGame();

    void onEnter() override;
    void update(float dt) override;

private:
    /// A kind of bug that the game adds at regular intervals.
    struct BugSpawner {
        Ptr<DTOSprite> bugRecord;
        int timeStepsBetweenBugs; ///< in steps of 1/60 second
        int elapsedTimeSteps = 0;
    };

    void addFiveBugs(const Ptr<DTOSprite>& bugRecord, Point place);
    void updateTime();

    Ptr<DTOBugKillingGame> record;
    std::vector<BugSpawner> bugSpawners;
    bool ended = false;
    int score = 0, remainingSeconds = 60;
    std::int64_t previousTimeInSeconds = 0;
    float unprocessedTimeSteps = 0; ///< in steps of 1/60 second
};

} // namespace pagemoor
