#pragma once

#include "DTO/game/DTOFindingGame.h"
#include "DTO/game/DTOFindingGameRegion.h"
#include "DTO/game/DTOFindingGameTarget.h"
#include "Viewer/plain/PageItemContainer.h"
#include "Viewer/plain/Sprite.h"
#include "Viewer/touch/Limits.h"

namespace pagemoor {

class FindingGame;

/// The lens of a finding game. It finds targets in a circle of light above its position.
class FindingGameRegion : public Sprite {
public:
    FindingGameRegion(Page& page, Ptr<DTOFindingGameRegion> record)
        : Sprite(page, record), flashlightRadius(record->getFlashlightRadius()) {}

    Point getLightCentre() const { return getPosition() + Point{0, flashlightRadius}; }
    /// Returns false, so that the game receives the touch and moves the lens.
    bool pageitemOnTouchBegan(Point) override { return false; }

private:
    float flashlightRadius;
};

/// A hidden target. It is found when the light of the lens has been on it for a while. It then shakes, fades
/// out and is removed.
class FindingGameTarget : public Sprite {
public:
    FindingGameTarget(Page& page, Ptr<DTOFindingGameTarget> record, FindingGame& game);

    void setLit(bool isLit) { lit = isLit; }
    void update(float dt) override;

private:
    void targetFound();
    void applySpringEffect();

    FindingGame& game;
    float secondsUntilFound; ///< the seconds for which the light must still stay on the target
    bool lit = false, found = false;
};

/// A game in which the reader searches for hidden targets with a lens. The lens follows the finger. The
/// targets have different positions in each game.
class FindingGame : public PageItemContainer {
public:
    FindingGame(Page& page, Ptr<DTOFindingGame> record);

    float getTimeToFind() const { return timeToFind; }
    void removeTarget(FindingGameTarget& target);
    void checksIfTheGameFinished();

    bool pageitemOnTouchBegan(Point point) override;
    void onTouchMoved(Point point) override;
    void onTouchEnded(Point point) override;
    bool reactsToDrags() const override { return true; }
    bool letsNewFingersWait() override { return !isDragged(); }

protected:
    bool letsContainerScroll() const override { return false; }

private:
    void addRegion(const DTOFindingGame& record);
    void addTargets(const DTOFindingGame& record);
    void setTargetsPosition(std::vector<Point> positions);
    void updateTargetsInLight();

    std::vector<Ptr<FindingGameTarget>> targets; ///< the targets that have not been removed yet
    Ptr<FindingGameRegion> lens;                 ///< null if the book defines none
    Point fingerPosition;                        ///< in coordinates of the game
    PlaneLimits lensLimits;
    /// The radius of the circle in which the lens finds targets. `FindingGameRegion::getLightCentre` returns
    /// the centre of this circle.
    float toleranceRadius;
    float timeToFind;
    std::string actionWhenGameIsFinished;
};

} // namespace pagemoor
