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

/// The physics world of a page, with its walls and the bodies of its items. Bodies add and remove themselves,
/// even during a collision.
class PhysicsManager {
public:
    /// If `record` is null, there is gravity but there are no walls.
    PhysicsManager(Page& page, const Ptr<DTOWorldForPhysics>& record, Point pageOriginInWorld);

    /// Creates the walls again after the size of the screen has changed.
    void adaptToScreenSize();

    b2World& getWorld() { return world; }
    /// Returns the body that contains all walls.
    b2Body& getWall() { return *staticBody; }
    const GB2ShapeCache& getCache() const { return shapeCache; }
    float getPointsPerMetre() const { return pointsPerMetre; }
    /// Returns the areas of water or air, sorted by depth. The topmost area is the first.
    const std::vector<Ptr<Ambient>>& getAmbients() const { return ambients; }

    void update(float dt);
    /// Returns the nearest position to `target` that a dragged body can reach. The walls at the edges of the
    /// page always stop the body. A shelf or another fixed body only stops it if the body would fall out of
    /// the page behind this obstacle. A stopped body slides along the obstacle.
    b2Vec2 getReachablePosition(const b2Body& body, b2Vec2 target) const;
    /// Returns how often `update` was called.
    unsigned getStepCount() const { return stepCount; }
    /// Returns how often each call of `BodyContact::runContactAction` repeats an action in this step, except
    /// during a bounce. These numbers add up to 60 per second, independent of the frame rate.
    int getActionRepeatCountInStep() const { return actionRepeatCountInStep; }
    /// Changes the direction of the gravity when the device is tilted, if "Use Accelerometer" is 1. If the
    /// device was rotated, the bodies run their actions for a rotation.
    void updateGravity(float x, float y, float z);
    /// Returns the sideways tilt of the device in radians.
    double getTiltAngle() const { return tiltAngle; }

    // --- The bodies of the page
    void add(PhysicsBody& body) { bodies.push_back(&body); }
    void remove(PhysicsBody& body) { std::erase(bodies, &body); }
    void addImmaterialBody(ImmaterialBody& body) { immaterialBodies.push_back(&body); }
    void removeImmaterialBody(ImmaterialBody& body) { std::erase(immaterialBodies, &body); }
    const std::vector<ImmaterialBody*>& getImmaterialBodies() const { return immaterialBodies; }

private:
    bool containsBody(const PhysicsBody* body) const;
    /// Calls `visit` for each body. If a call removes other bodies, these bodies are skipped.
    template <class Visit>
    void forEachBody(Visit visit);
    /// The first obstacle between a body and its target.
    struct Obstacle {
        float freePathFraction; ///< the fraction of the distance that is free, or 1 without an obstacle
        b2Vec2 surfaceNormal;   ///< the direction away from the obstacle
    };
    Obstacle findObstacle(const b2Body& body, b2Vec2 targetPosition) const;
    bool wouldLandOnBody(const b2Body& body, b2Vec2 startPosition) const;
    /// Adds a wall. If `isOneSided` is true, the wall only stops bodies that are on its right side, as seen
    /// from `from` to `to`.
    void addWall(Point from, Point to, const b2Filter& filter = {}, bool isOneSided = false);
    void addWalls();
    void addFloorAndCeiling();
    void reportMissingWorld();
    void addAmbients(Page& page, const DTOWorldForPhysics& record, Point pageOriginInWorld);
    /// The items of two colliding bodies. A null pointer stands for a wall.
    struct ItemPair {
        WeakPtr<PageItem> a, b;
        bool operator==(const ItemPair& other) const { return a == other.a.get() && b == other.b.get(); }
    };
    static ItemPair getItems(b2Contact& contact);
    void rememberContacts();
    void notifyCollidingBodies(PhysicsBody& body);
    void updateTiltAngle(float x, float y, float z);
    bool wasDeviceRotated(double newTiltAngle);

    const Ptr<DTOWorldForPhysics> record;
    const GB2ShapeCache& shapeCache;
    const float pointsPerMetre;
    b2Vec2 gravity;
    b2World world;
    b2Body* staticBody;
    b2AABB pageBounds; ///< in metres; infinite on each side without a wall
    std::vector<PhysicsBody*> bodies;
    std::vector<ImmaterialBody*> immaterialBodies;
    std::vector<Ptr<Ambient>> ambients;
    bool missingWorldCheckDone; ///< whether the page has a "World For Physics", or its absence was reported
    /// The contacts that existed after the physics steps of the previous frame, without the final step. A
    /// long frame has several steps, so two bodies may touch and separate again before the final step.
    std::vector<ItemPair> earlierContacts;
    unsigned stepCount = 0;
    int actionRepeatCountInStep = 0, tiltMeasurementCount = 0;
    float timeSinceCollisionActions = 0; ///< the time since collision actions were last repeated, in 1/60 s
    double tiltAngle = 0, firstTiltAngle = 0;
    bool isLying = false; ///< whether the device lies almost flat, so that its sideways tilt is ignored
};

} // namespace pagemoor
