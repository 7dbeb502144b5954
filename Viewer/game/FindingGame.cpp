#include "Viewer/game/FindingGame.h"

#include "DTO/util/AssertError.h"
#include "Viewer/game/PositionCheck.h"
#include "Viewer/touch/SpringEffect.h"
#include "utility/Log.h"
#include "utility/Random.h"

namespace pagemoor {

using kiv::util::Random;
using kiv::util::log::Log;

// --- A target

FindingGameTarget::FindingGameTarget(Page& page, Ptr<DTOFindingGameTarget> record, FindingGame& game)
    : Sprite(page, record), game(game), secondsUntilFound(game.getTimeToFind()) {}

void FindingGameTarget::update(float dt) {
    Sprite::update(dt);
    if (found) return;
    if (!lit)
        secondsUntilFound = game.getTimeToFind();
    else if (secondsUntilFound > dt)
        secondsUntilFound -= dt;
    else
        targetFound();
}

void FindingGameTarget::targetFound() {
    constexpr float fading = 2;
    found = true;
    applySpringEffect();
    runBaseAction(engine::fadeOut(fading));
    scheduleOnce("removeTarget", fading, [this](float) { game.removeTarget(*this); });
    runActionById(getDTOAs<DTOFindingGameTarget>()->getActionWhenTargetIsFound());
}

void FindingGameTarget::applySpringEffect() {
    constexpr int strongest = 31; ///< the limit for the x and y displacement, in points
    constexpr float first = 0.7f, frequency = 3, damping = 0.7f;
    const Point way{float(Random::nextIntegerBelow(strongest)), float(Random::nextIntegerBelow(strongest))};
    runAction(SpringEffect::createActionsInSequence({}, way * first, frequency, damping));
}

// --- The game

FindingGame::FindingGame(Page& page, Ptr<DTOFindingGame> record)
    : PageItemContainer(page, record), lensLimits(*record), toleranceRadius(record->getToleranceRadius()),
      timeToFind(record->getDeltaTimeToFindTarget()),
      actionWhenGameIsFinished(record->getActionWhenGameIsFinished()) {
    addRegion(*record);
    addTargets(*record);
    setTargetsPosition(record->getInnerPositions());
    setContentSize(lensLimits.getRange() * 2);
    if (getContentSize().isEmpty())
        Log::WriteError("The lens of this game cannot be moved. \"High X Limit\" must be greater than \"Low "
                        "X Limit\", and \"High Y Limit\" must be greater than \"Low Y Limit\"");
    if (toleranceRadius <= 0)
        Log::WriteError(
            "The lens of this game finds nothing, because \"Tolerance Radius\" is not greater than 0");
    shapeWithoutDTO();
}

void FindingGame::addRegion(const DTOFindingGame& record) {
    const auto& lensRecord = record.getFindingGameRegion();
    if (!lensRecord)
        return Log::WriteError(
            "This game has no lens, so readers cannot find anything. Add the lens as \"Region\"");
    addItem(lens = make<FindingGameRegion>(getPage(), lensRecord));
}

void FindingGame::addTargets(const DTOFindingGame& record) {
    for (const auto& target : record.getTargets()) {
        targets.push_back(make<FindingGameTarget>(getPage(), target, *this));
        addItem(targets.back());
    }
}

void FindingGame::setTargetsPosition(std::vector<Point> positions) {
    if (hasEnoughPositions(targets.size(), positions.size(), "Inner Positions"))
        Random::shuffle(positions);
    else
        showAssertError("Viewer/pm/book/page/item/game/FindingGame/FindingGame", "addPositions", 76);
    // If there are too few positions, the last targets keep their positions from the book.
    for (std::size_t i = 0; i < std::min(positions.size(), targets.size()); ++i)
        targets[i]->setPosition(positions[i]);
}

void FindingGame::updateTargetsInLight() {
    for (const auto& target : targets)
        target->setLit(target->getPosition().distance(lens->getLightCentre()) < toleranceRadius);
}

void FindingGame::removeTarget(FindingGameTarget& target) {
    Ptr<FindingGameTarget> held = &target;
    removeItem(target);
    std::erase(targets, held);
    checksIfTheGameFinished();
}

void FindingGame::checksIfTheGameFinished() {
    if (targets.empty()) runActionById(actionWhenGameIsFinished);
}

// --- Touch

bool FindingGame::pageitemOnTouchBegan(Point point) {
    PageItemContainer::pageitemOnTouchBegan(point);
    fingerPosition = convertToNodeSpace(point);
    if (lens) {
        lens->setPosition(fingerPosition);
        updateTargetsInLight();
    }
    return true;
}

void FindingGame::onTouchMoved(Point point) {
    PageItemContainer::onTouchMoved(point);
    Point now = convertToNodeSpace(point), way = now - std::exchange(fingerPosition, now);
    if (!lens) return;
    lens->setPosition(lensLimits.clamp(lens->getPosition() + way));
    updateTargetsInLight();
}

/// Moves the lens back to its start position.
///
/// Compatibility: in existing books, a target is also found if the reader lifts the finger before the lens
/// has been on the target long enough. Therefore `updateTargetsInLight` is not called here, and the target
/// still counts as lit.
void FindingGame::onTouchEnded(Point point) {
    PageItemContainer::onTouchEnded(point);
    if (lens) lens->setPosition(lens->getOriginalPosition());
}

} // namespace pagemoor
