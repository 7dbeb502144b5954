#include "Viewer/game/TargetSpriteContainer.h"

#include "DTO/book/ErrorContext.h"
#include "DTO/util/AssertError.h"
#include "Viewer/body/PhysicsBody.h"
#include "Viewer/game/PositionCheck.h"
#include "utility/Log.h"
#include "utility/Random.h"

namespace pagemoor {

namespace {

constexpr float never = -1; ///< the value of an interval that never ends
constexpr float removalDelay = 0.1f;

/// Advances a timer by `dt` seconds. Returns whether its time is over.
bool advanceTimer(float& timer, float dt) {
    if (timer == never) return false;
    if (timer <= dt) return true;
    timer -= dt;
    return false;
}

} // namespace

TargetSprite::TargetSprite(Page& page, Ptr<DTOTargetSprite> record, TargetSpriteContainer& container)
    : Sprite(page, record), container(container), facing(record->getDirection()) {
    if (auto sparks = record->getTargetParticles()) {
        particles = make<Particles>(getPage(), sparks);
        addChild(particles, particles->getDepth());
    }
    FacingDirection::checkDirection("Direction", record->getDirection(),
                                    "Viewer/pm/book/page/item/MultiSprite/TargetSprite", "TargetSprite", 31);
    if (ErrorContext place(*record); !cast<DTOPhysicsBody>(record->getBehavior()))
        kiv::util::log::Log::WriteError("This item cannot swim or be eaten, because it has no \"Physics "
                                        "Body\" in \"Behavior\". The item also needs a \"Shape\"");
}

void TargetSprite::moveRandomly(float speed, bool mayTurnAround) {
    if (auto* body = PhysicsBody::findFor(*this); body && isNextMoveEnabled) {
        auto [x, y] = randDirection();
        if (mayTurnAround)
            facing.faceMovement(*this, x);
        else
            x = facing.isLeft() ? -std::abs(x) : std::abs(x);
        body->setLinearVelocity({speed * x, speed * y});
    }
    isNextMoveEnabled = kiv::util::Random::nextInteger() & 1;
}

bool TargetSprite::tryMarkAsHit() {
    if (std::exchange(wasHit, true)) return false;
    if (particles) particles->startParticles();
    return true;
}

TargetSpriteContainer::TargetSpriteContainer(Page& page, Ptr<DTOTargetSpriteContainer> record)
    : PageItemContainer(page, record), velocity(record->getVelocity()),
      moveInterval(record->getDeltaTimeToMoveSprite()),
      directionChangeInterval(record->getDeltaTimeToChangeDirection()), secondsUntilMove(moveInterval),
      secondsUntilDirectionChange(directionChangeInterval),
      actionWhenGameIsFinished(record->getActionWhenGameIsFinished()) {
    for (const auto& target : record->getTargetSprite()) {
        targets.push_back(make<TargetSprite>(getPage(), target, *this));
        addItem(targets.back());
    }
    placeTargets(record->getTargetPositions(), record->getEnableRandom());
}

void TargetSpriteContainer::placeTargets(std::vector<Point> positions, bool shuffled) {
    if (!hasEnoughPositions(targets.size(), positions.size(), "Target Positions"))
        showAssertError("Viewer/pm/book/page/item/MultiSprite/TargetSpriteContainer", "TargetSpriteContainer",
                        67);
    else if (shuffled)
        kiv::util::Random::shuffle(positions);
    for (std::size_t i = 0; i < std::min(positions.size(), targets.size()); ++i)
        targets[i]->setPosition(positions[i]);
}

void TargetSpriteContainer::onEnter() {
    PageItemContainer::onEnter();
    moveTargets(false);
}

void TargetSpriteContainer::update(float dt) {
    PageItemContainer::update(dt);
    if (advanceTimer(secondsUntilDirectionChange, dt)) {
        secondsUntilMove = moveInterval;
        moveTargets(true);
        secondsUntilDirectionChange = directionChangeInterval;
    }
    if (advanceTimer(secondsUntilMove, dt)) {
        moveTargets(false);
        secondsUntilMove = moveInterval;
    }
}

void TargetSpriteContainer::moveTargets(bool mayTurnAround) {
    for (const auto& target : targets) target->moveRandomly(velocity, mayTurnAround);
}

void TargetSpriteContainer::destroyTarget(TargetSprite& target) {
    if (!target.tryMarkAsHit()) return;
    target.scheduleOnce("removeTarget", removalDelay, [this, &target](float) { removeTarget(&target); });
}

void TargetSpriteContainer::removeTarget(Ptr<TargetSprite> target) {
    Ptr<PageItem> self = this; // keeps this object alive if the action of the last target changes the page
    target->forceRunActionById(target->getDTOAs<DTOTargetSprite>()->getActionWhenTargetIsDestroyed());
    removeItem(*target);
    std::erase(targets, target);
    if (!targets.empty()) return;
    setTouched(true);
    forceRunActionById(actionWhenGameIsFinished);
}

} // namespace pagemoor
