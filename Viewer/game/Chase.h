#pragma once

#include "DTO/physics/DTOBoss.h"
#include "DTO/physics/DTOHero.h"
#include "Viewer/body/Facing.h"
#include "Viewer/body/PhysicsBody.h"

namespace pagemoor {

/// Hunts the hero as soon as that comes near, and swims home when it is gone.
class Boss : public PhysicsBody {
public:
    Boss(const Ptr<DTOBoss>& description, PageItem& item);

    void updateBehavior(float dt) override;
    void CollidesWithObject(ImmaterialBody* other) override;

private:
    void updateVelocity();
    bool circleContainPoint(Point point, float radius) const;
    void swim(Point way);
    void bounce();
    b2Vec2 findBounceNormal(Point hero) const;

    WeakPtr<PageItem> heroItem;
    std::string actionWhenCollidesWithHero;
    float deltaTimeToUpdateVelocity, steerTimer, radiusRegion;
    Point startPosition;
    Facing facing;
    bool readyToBounce = true;
};

/// Goes where the reader leads it, and eats the moving targets that it touches.
class Hero : public PhysicsBody {
public:
    Hero(const Ptr<DTOHero>& description, PageItem& item);

    void updateBehavior(float dt) override;
    void CollidesWithObject(ImmaterialBody* other) override;

private:
    Facing facing;
    float flipTimer;
};

} // namespace pagemoor
