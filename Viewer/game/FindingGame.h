#pragma once

#include "DTO/game/DTOFindingGame.h"
#include "DTO/game/DTOFindingGameRegion.h"
#include "DTO/game/DTOFindingGameTarget.h"
#include "Viewer/plain/PageItemContainer.h"
#include "Viewer/plain/Sprite.h"
#include "Viewer/touch/Limits.h"

namespace pagemoor {

class FindingGame;

/// The lens. It searches in a circle above its place.
class FindingGameRegion : public Sprite {
public:
    FindingGameRegion(Page& page, Ptr<DTOFindingGameRegion> dto)
        : Sprite(page, dto), flashlightRadius(dto->getFlashlightRadius()) {}

    Point getLight() const { return getPosition() + Point{0, flashlightRadius}; }
    /// With a shape of its own it would keep the finger from the game, which leads it.
    bool pageitemOnTouchBegan(Point) override { return false; }

private:
    float flashlightRadius;
};

/// Is found when the lens rests on it for a while. It shakes, fades and is gone.
class FindingGameTarget : public Sprite {
public:
    FindingGameTarget(Page& page, Ptr<DTOFindingGameTarget> dto, FindingGame& game);

    void setInside(bool isInside) { inside = isInside; }
    void update(float dt) override;

private:
    void targetFound();
    void applySpringEffect();

    FindingGame& game;
    float remaining; ///< seconds in the light
    bool inside = false, found = false;
};

/// Things hidden in a picture, each time at other places, and a lens that follows the finger.
class FindingGame : public PageItemContainer {
public:
    FindingGame(Page& page, Ptr<DTOFindingGame> dto);

    float getTimeToFind() const { return timeToFind; }
    void removeTarget(FindingGameTarget& target);
    void checksIfTheGameFinished();

    bool pageitemOnTouchBegan(Point point) override;
    void onTouchMoved(Point point) override;
    void onTouchEnded(Point point) override;
    bool answersDrags() const override { return true; }

private:
    void addRegion(const DTOFindingGame& description);
    void addTargets(const DTOFindingGame& description);
    void setTargetsPosition(std::vector<Point> positions);
    void search();

    std::vector<Ptr<FindingGameTarget>> targets; ///< still to be found
    Ptr<FindingGameRegion> lens;                 ///< null without one
    Point lensStart, finger;                     ///< in the game's space
    PlaneLimits limits;
    float toleranceRadius, timeToFind;
    std::string actionWhenGameIsFinished;
};

} // namespace pagemoor
