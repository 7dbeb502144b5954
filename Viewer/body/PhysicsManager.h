#pragma once

#include "DTO/physics/DTOWorldForPhysics.h"
#include "Viewer/assets/GB2ShapeCache.h"
#include "Viewer/body/Ambient.h"
#include "utility/Geometry.h"

#include <box2d/box2d.h>

#include <vector>

namespace pagemoor {

class ImmaterialBody;
class PhysicsBody;

/// The physics world of a page: its walls, and the bodies of its items, which it steps together. Bodies come
/// and go by themselves, also from what a collision sets off.
class PhysicsManager {
public:
    /// `origin` is where the page's items begin, in world points. Without a description things fall, and
    /// nothing stops them.
    PhysicsManager(Page& page, const Ptr<DTOWorldForPhysics>& description, Point origin);

    /// The walls stand where a screen of another shape ends.
    void fitScreen();

    b2World& getWorld() { return world; }
    /// The body that all walls are part of.
    b2Body& getWall() { return *staticBody; }
    const GB2ShapeCache& getCache() const { return cache; }
    float getPointsPerMetre() const { return pointsPerMetre; }
    /// The one on top first.
    const std::vector<Ptr<Ambient>>& getAmbients() const { return ambients; }

    void update(float dt);
    /// How much of the straight way to a place a body can go without being lost: the page's own walls stop
    /// it, and whatever else stands still and would let it fall out of the page behind.
    float getFreeShare(const b2Body& body, b2Vec2 place) const { return findStop(body, place).share; }
    /// Where a body comes to that is led there: along what would stop it.
    b2Vec2 keepInside(const b2Body& body, b2Vec2 place) const;
    /// Counts the steps of the world.
    unsigned getStep() const { return step; }
    /// How often whoever goes on pushing does so in this step: sixty times a second, on every device.
    int getPushes() const { return pushes; }
    /// Leans the gravity as the device leans, when the page asks for that. Bodies may have an action for the
    /// moment when the device is turned.
    void updateGravity(float x, float y, float z);
    /// How far the device leans to a side, in radians.
    double getTiltAngle() const { return tiltAngle; }

    // --- Who takes part
    void add(PhysicsBody& body) { bodies.push_back(&body); }
    void remove(PhysicsBody& body) { std::erase(bodies, &body); }
    void addImmaterialBody(ImmaterialBody& body) { immaterialBodies.push_back(&body); }
    void removeImmaterialBody(ImmaterialBody& body) { std::erase(immaterialBodies, &body); }
    const std::vector<ImmaterialBody*>& getImmaterialBodies() const { return immaterialBodies; }

private:
    bool takesPart(const PhysicsBody* body) const;
    /// Calls somebody for each body that still takes part when its turn comes.
    template <class Visit>
    void forEachBody(Visit visit);
    /// What stops a body on its way to a place.
    struct Stop {
        float share;     ///< of the way that lies before it; 1 when there is none
        b2Vec2 outwards; ///< away from it
    };
    Stop findStop(const b2Body& body, b2Vec2 place) const;
    bool fallsOnSomething(const b2Body& body, b2Vec2 from) const;
    void addWall(Point from, Point to, const b2Filter& filter = {});
    void addWalls();
    void addFloorAndCeiling();
    void complainIfNothingStops();
    void addAmbients(Page& page, const DTOWorldForPhysics& description, Point origin);
    void reportContacts(PhysicsBody& body);
    bool wasTurned(double angle);

    const Ptr<DTOWorldForPhysics> description;
    const GB2ShapeCache& cache; ///< the page's
    const float pointsPerMetre;
    b2Vec2 gravity;
    b2World world;
    b2Body* staticBody;
    b2AABB edges; ///< of the page, in metres; infinitely far where it has no wall
    std::vector<PhysicsBody*> bodies;
    std::vector<ImmaterialBody*> immaterialBodies;
    std::vector<Ptr<Ambient>> ambients;
    bool isDescribed; ///< or its makers were told that it is not
    unsigned step = 0;
    int pushes = 0, readings = 0;
    float beat = 0; ///< what has passed since the last push, in sixtieths of a second
    double tiltAngle = 0, firstAngle = 0;
};

} // namespace pagemoor
