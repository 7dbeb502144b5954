#pragma once

#include "DTO/physics/DTOPhysicsBody.h"
#include "Viewer/body/ImmaterialBody.h"

#include <optional>

namespace pagemoor {

/// A solid body. Before each physics step, the body moves to the position of its item. After the step, the
/// item moves to the position of the body. A body does not fall while a finger holds its item, or while an
/// action moves the item up or down.
///
/// Exception: If a "Move By" is moving an item when its physics is switched on, this action no longer holds
/// or lifts the item. For example, an apple that bobs on a tree falls, and stays on the ground.
class PhysicsBody : public ImmaterialBody {
public:
    PhysicsBody(Ptr<DTOPhysicsBody> record, PageItem& item);
    ~PhysicsBody() override;
    /// Returns the solid body of an item, or null if the item has another kind of body or none.
    static PhysicsBody* findFor(const PageItem& item) {
        return dynamic_cast<PhysicsBody*>(item.getBehavior());
    }

    /// Creates the body again after the shape of the item has changed. Its velocity stays the same.
    void renewShape() override;
    float getGravityScale() const { return record->getGravityScale(); }
    /// Marks the body as held by a finger, until the next physics step has ended. A held body does not fall.
    /// If the body is dynamic, it cannot be dragged through the walls at the edges of the page.
    void holdByFinger() { heldByFinger = true; }
    bool isHeldByFinger() const { return heldByFinger; }
    /// Returns the position of the item in the coordinates of the physics world, in points instead of metres.
    Point getPositionInWorld() const { return convertToWorld(item.getPosition()); }
    b2Vec2 getLinearVelocity() const { return body ? body->GetLinearVelocity() : b2Vec2(0, 0); }
    void applyAngularImpulse(float impulse);
    /// Runs the collision actions if the centre of this body is inside an area. `polygons` are the outlines
    /// of the area in metres, relative to the anchor point of its item. Returns whether the body was inside.
    bool CollidedWithCalculatedShape(const std::vector<std::vector<b2Vec2>>& polygons, ImmaterialBody& area);

    // --- Joints with another body. They are removed when one of the bodies gets another shape.
    /// Connects the two bodies with a joint that keeps them `length` metres apart. If `frequency` is above 0,
    /// the joint is a spring with this number of oscillations per second.
    void createJointFromPosition(PhysicsBody& other, float length, float frequency, float dampingRatio);
    /// The settings of a hinge between two bodies. Angles are in degrees, and the speed is in degrees per
    /// second.
    struct Hinge {
        bool hasLimit = false;
        float lowerAngle = 0, upperAngle = 0;
        bool hasMotor = false;
        float maxMotorTorque = 0, motorSpeed = 0;
    };
    void createRevoluteJoint(PhysicsBody& other, const Hinge& hinge);

    void exit() override;
    void updateBehavior(float dt) override;
    void updateBeforePhysicsStep(float dt) override;
    void updateAfterPhysicsStep(float dt) override;
    void checkIfInsiteArea() override;
    void CollidesWithObject(ImmaterialBody* other) override;
    void runRotateAction() override;

    void setIsPhysicsOn(bool isOn) override;
    bool isPhysicsOn() const override { return body && on; }
    void applyForce(float x, float y) override;
    void applyLinearImpulse(b2Vec2 impulse) override;
    void setAngularVelocity(float velocity) override;
    void setLinearVelocity(b2Vec2 velocity) override;
    void SetGravity(float scale) override;
    b2Body* getBody() const override { return body; }
    /// Returns whether the body takes part in the physics world. It must be switched on, and no parent may
    /// hide its item.
    bool isInWorld() const { return body && body->IsEnabled(); }

protected:
    bool hasCollidedRecently() const { return collidedRecently; }
    /// Returns the gravity in this physics step. It is 0 in each direction in which a finger or an action
    /// moves the item.
    b2Vec2 getEffectiveGravity() const { return effectiveGravity; }
    /// Converts a position from the coordinates of the item's parent to the coordinates of the physics world,
    /// in points instead of metres.
    Point convertToWorld(Point position) const;
    /// Multiplies the mass and the rotational inertia of the body.
    void multiplyMass(float factor);

private:
    /// Creates the body in the physics world, with the shape and the position of the item.
    void createBody();
    void createFixtures();
    void ensureMass();
    void ignoreOldMoveBy();
    void updatePositionFromGraphics(float dt);
    bool hasMovedOntoBodyBelow(float verticalMovement) const;
    void handleItemMovement(b2Vec2 movement, float dt);
    void moveBodyToItem();
    void prepareForPush();
    void updatePositionFromPhysics();
    Point getCentreInArea(const ImmaterialBody& area) const;
    void collideWithArea(ImmaterialBody& area);

    Ptr<DTOPhysicsBody> record;
    b2Body* body = nullptr;
    /// Whether the body is switched on, and whether a parent hides its item.
    bool on = false, hiddenByContainer = false;
    bool heldByFinger = false;
    /// The number of steps in which actions such as "Move By" have moved the item while the body was switched
    /// off. It is 0 again when the item has landed.
    int stepsMovedWhileOff = 0;
    /// The total distance by which actions such as "Move By" have moved the item.
    engine::NodePropertyValue totalMoveByDistance;
    unsigned lastFrameOn = 0; ///< the most recent frame in which `on` was true, or 0
    /// The frame in which the newest ignored "Move By" began, or 0. See `ignoreOldMoveBy`.
    unsigned ignoredMovementStart = 0;
    float ignoredHeight = 0;       ///< how far the ignored movements would have lifted the item, in points
    b2Vec2 effectiveGravity{0, 0}; ///< see `getEffectiveGravity`
    /// The velocity that the body gets back after the physics step. It is only set if a finger or an action
    /// has moved the item of a kinematic body up or down. During the step, the body then has the velocity of
    /// this movement, so that it carries the bodies on it.
    std::optional<b2Vec2> velocityToRestore;
    bool collidedRecently = false;
    float collisionTimer;
    std::size_t rotateActionIndex = 0;
};

} // namespace pagemoor
