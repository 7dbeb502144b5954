#pragma once

#include "DTO/physics/DTOPhysicsBody.h"
#include "Viewer/body/ImmaterialBody.h"

#include <optional>

namespace pagemoor {

/// A solid body. Before each step of the world it goes to where its item is drawn, and afterwards the item
/// goes to where the body fell. What a finger or an action carries does not fall meanwhile.
class PhysicsBody : public ImmaterialBody {
public:
    PhysicsBody(Ptr<DTOPhysicsBody> description, PageItem& item);
    ~PhysicsBody() override;
    /// Null when the item has another kind of body or none.
    static PhysicsBody* of(const PageItem& item) { return dynamic_cast<PhysicsBody*>(item.getBehavior()); }

    /// Makes the body anew after the item's shape changed. It goes on as it moved.
    void renewShape() override;
    float getGravityScale() const { return description->getGravityScale(); }
    /// A finger has it, until the next step of the world is over. It does not slip out of a hand that rests,
    /// and no hand takes it out of the page through a wall.
    void hold() { held = true; }
    bool isHeld() const { return held; }
    /// Where the item is, in the space in which bodies live.
    Point getPositionInWorld() const { return toWorld(item.getPosition()); }
    /// How much of the straight way to a place of the item it can go before the page's walls stop it.
    float getFreeShare(Point place) const;
    b2Vec2 getLinearVelocity() const { return body ? body->GetLinearVelocity() : b2Vec2(0, 0); }
    void applyAngularImpulse(float impulse);
    /// The same as for the areas of the page, with other outlines of an area: in metres, seen from its
    /// anchor. Answers whether the two have met.
    bool CollidedWithCalculatedShape(const std::vector<std::vector<b2Vec2>>& polygons, ImmaterialBody& area);

    // --- Ties to another body, as long as neither gets another shape
    /// Holds the two a length apart, in metres. With a frequency in swings a second it gives way like a
    /// spring.
    void createJointFromPosition(PhysicsBody& other, float length, float frequency, float dampingRatio);
    /// Angles in degrees, the speed in degrees a second.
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

protected:
    /// Switched on, and not put away.
    bool isInWorld() const { return body && body->IsEnabled(); }
    bool hasCollidedRecently() const { return collidedRecently; }
    /// By a finger or an action, in this step of the world.
    bool isCarried() const { return carried; }
    /// Converts a position beside the item into the space in which bodies live, in points.
    Point toWorld(Point place) const;

private:
    void createBody();
    void createFixtures();
    void giveWeight();
    void updatePositionFromGraphics(float dt);
    bool comesDownOnSomething(float way) const;
    void carry(b2Vec2 way, float dt);
    void startFromPicture();
    void letGo();
    void updatePositionFromPhysics();
    Point getCentreIn(const ImmaterialBody& area) const;
    void meet(ImmaterialBody& area);

    Ptr<DTOPhysicsBody> description;
    b2Body* body = nullptr;
    bool on = false, waits = false; ///< put away, it waits until it can be seen
    bool held = false, carried = false;
    std::optional<b2Vec2> ownVelocity; ///< of a shelf, while something else moves it
    bool collidedRecently = false;
    float collisionTimer;
    std::size_t rotateActionIndex = 0;
};

} // namespace pagemoor
