#pragma once

#include "DTO/physics/DTOBoss.h"
#include "DTO/physics/DTOHero.h"
#include "Viewer/body/FacingDirection.h"
#include "Viewer/body/PhysicsBody.h"

namespace pagemoor {

/// A body that chases the hero while the hero is near. Otherwise it returns to its start position.
class Boss : public PhysicsBody {
public:
    Boss(const Ptr<DTOBoss>& record, PageItem& item);

    void updateBehavior(float dt) override;
    void CollidesWithObject(ImmaterialBody* other) override;

private:
    void updateVelocity();
    bool circleContainPoint(Point point, float radius) const; ///< the boss is the centre of the circle
    void moveInDirection(Point way);
    void bounceOffObstacle();
    b2Vec2 findBounceNormal(Point hero) const;

    WeakPtr<PageItem> heroItem;
    std::string actionWhenCollidesWithHero;
    float deltaTimeToUpdateVelocity, steerTimer, radiusRegion;
    Point startPosition;
    FacingDirection facing;
    bool readyToBounce = true;
};

/// The body of the hero, which is the figure that the reader moves. The hero destroys the moving targets that
/// it touches.
class Hero : public PhysicsBody {
public:
    Hero(const Ptr<DTOHero>& record, PageItem& item);

    void updateBehavior(float dt) override;
    void CollidesWithObject(ImmaterialBody* other) override;

private:
    FacingDirection facing;
    float flipTimer;
};

} // namespace pagemoor
