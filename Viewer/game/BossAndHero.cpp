#include "Viewer/game/BossAndHero.h"

#include "Viewer/body/BodyContact.h"
#include "Viewer/body/PhysicsManager.h"
#include "Viewer/game/TargetSpriteContainer.h"

namespace pagemoor {

namespace {

constexpr float homeRadius = 50;
constexpr float flipInterval = 0.5f; ///< in seconds

/// Returns a velocity of one metre per second in the given direction.
b2Vec2 getUnitVelocity(Point way) {
    b2Vec2 velocity(way.x, way.y);
    velocity.Normalize();
    return velocity;
}

/// Converts `other`, the second body of a collision, to a solid body. Returns null if objects can pass
/// through it. For a collision with a wall of the page, `other` is null, and the result is null too.
PhysicsBody* asSolidBody(ImmaterialBody* other) { return dynamic_cast<PhysicsBody*>(other); }

} // namespace

// --- The boss

Boss::Boss(const Ptr<DTOBoss>& record, PageItem& item)
    : PhysicsBody(record, item), heroItem(item.findItem(record->getHeroId())),
      actionWhenCollidesWithHero(record->getActionWhenCollidesWithHero()),
      deltaTimeToUpdateVelocity(record->getDeltaTimeToUpdateVelocity()),
      steerTimer(deltaTimeToUpdateVelocity), radiusRegion(record->getRadiusRegion()),
      startPosition(item.getPosition()), facing(record->getDirection()) {
    FacingDirection::checkDirection("Direction", record->getDirection(),
                                    "Viewer/pm/book/page/item/./Behavior/SharksGame/Boss", "Boss", 45);
}

void Boss::updateBehavior(float dt) {
    PhysicsBody::updateBehavior(dt);
    if (dt < steerTimer) {
        steerTimer -= dt;
        return;
    }
    updateVelocity();
    steerTimer = deltaTimeToUpdateVelocity;
}

void Boss::updateVelocity() {
    auto* hero = heroItem.get();
    if (hero && circleContainPoint(hero->getPosition(), radiusRegion)) {
        moveInDirection(hero->getPosition() - item.getPosition());
        readyToBounce = true;
    } else if (circleContainPoint(startPosition, homeRadius)) {
        facing.reset(item);
        setLinearVelocity({0, 0});
    } else
        moveInDirection(startPosition - item.getPosition());
}

/// Returns whether a point lies in a circle around the boss.
bool Boss::circleContainPoint(Point point, float radius) const {
    return item.getPosition().distance(point) < radius;
}

void Boss::moveInDirection(Point way) {
    b2Vec2 velocity = getUnitVelocity(way);
    setLinearVelocity(velocity);
    // A collision changes the direction several times within a short time. The image would flicker if it were
    // mirrored each time.
    if (!hasCollidedRecently()) facing.faceMovement(item, velocity.x);
}

void Boss::CollidesWithObject(ImmaterialBody* other) {
    Ptr<PageItem> self = &item, met = asSolidBody(other) ? &other->getItem() : nullptr;
    PhysicsBody::CollidesWithObject(other);
    if (!met) return;
    if (Ptr<Action> action = item.findAction(actionWhenCollidesWithHero); action && met == heroItem.get())
        getContactWith(*met)->runContactAction(action, [&] {
            met->forceRunActionById(actionWhenCollidesWithHero);
            return true;
        });
    // The actions above may have removed one of the two bodies.
    auto* obstacle = PhysicsBody::findFor(*met);
    if (self->getBehavior() != this || !obstacle || !obstacle->getBody()) return;
    if (obstacle->getBody()->GetType() == b2_staticBody) bounceOffObstacle();
}

void Boss::bounceOffObstacle() {
    if (!readyToBounce) return;
    auto* hero = heroItem.get();
    setLinearVelocity(hero ? findBounceNormal(hero->getPosition()) : b2Vec2(0, 0));
    Point push = randDirection() * 10;
    applyLinearImpulse({push.x, push.y});
    readyToBounce = false;
    steerTimer = 2 * deltaTimeToUpdateVelocity;
}

/// Returns the surface normal of the first body on the way from the boss to the hero, or a zero vector if
/// there is none.
b2Vec2 Boss::findBounceNormal(Point hero) const {
    if (!physics) return {0, 0};
    auto metres = [&](Point p) { return b2Vec2(p.x, p.y); };
    float scale = 1 / physics->getPointsPerMetre();
    b2RayCastInput way{scale * metres(getPositionInWorld()), scale * metres(convertToWorld(hero)), 1};
    b2RayCastOutput nearest{{0, 0}, 1};
    for (auto* body = physics->getWorld().GetBodyList(); body; body = body->GetNext())
        for (auto* fixture = body->GetFixtureList(); fixture; fixture = fixture->GetNext())
            if (b2RayCastOutput hit; fixture->RayCast(&hit, way, 0) && hit.fraction < nearest.fraction)
                nearest = hit;
    return nearest.normal;
}

// --- The hero

Hero::Hero(const Ptr<DTOHero>& record, PageItem& item)
    : PhysicsBody(record, item), facing(record->getDirection()), flipTimer(flipInterval) {
    FacingDirection::checkDirection("Hero Direction", record->getDirection(),
                                    "Viewer/pm/book/page/item/./Behavior/SharksGame/Hero", "Hero", 26);
}

void Hero::updateBehavior(float dt) {
    PhysicsBody::updateBehavior(dt);
    if (dt < flipTimer) {
        flipTimer -= dt;
        return;
    }
    if (!hasCollidedRecently()) facing.faceMovement(item, getLinearVelocity().x);
    flipTimer = flipInterval;
}

void Hero::CollidesWithObject(ImmaterialBody* other) {
    Ptr<PageItem> met = asSolidBody(other) ? &other->getItem() : nullptr;
    PhysicsBody::CollidesWithObject(other);
    auto target = cast<TargetSprite>(met);
    auto* prey = target ? PhysicsBody::findFor(*target) : nullptr;
    if (prey && prey->getBody() && prey->getBody()->GetType() == b2_dynamicBody)
        target->getContainer().destroyTarget(*target);
}

} // namespace pagemoor
