#pragma once

#include "DTO/game/DTOBugKillingGame.h"
#include "Viewer/game/SpriteFactory.h"

namespace pagemoor {

/// A minute of tapping bugs. Bad ones score, big ones let five more out, and a good one ends it.
class BugKillingGame : public SpriteFactory {
public:
    BugKillingGame(Page& page, Ptr<DTOBugKillingGame> dto);

    void showManyBadBugs(Point place);
    void showManyGoodBugs(Point place);
    void updateScore();
    void endGame();

    void onEnter() override;
    void update(float dt) override;

private:
    /// Lets a bug out again and again.
    struct Nest {
        Ptr<DTOSprite> bug;
        int pause; ///< sixtieths of a second
        int waited = 0;
    };

    void showMany(const Ptr<DTOSprite>& bug, Point place);
    void updateTime();

    Ptr<DTOBugKillingGame> description;
    std::vector<Nest> nests;
    bool ended = false;
    int score = 0, remainingSeconds = 60;
    std::int64_t lastSecond = 0;
    float beat = 0; ///< what has passed since the nests were asked, in sixtieths of a second
};

} // namespace pagemoor
