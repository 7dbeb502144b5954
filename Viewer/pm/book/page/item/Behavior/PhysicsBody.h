#pragma once

#include "DTO/physics/DTOPhysicsBody.h"
#include "Viewer/pm/book/page/item/Behavior/ImmaterialBody.h"

namespace pagemoor {

class PhysicsManager;

/// A solid body. Before each step of the world it goes to where its item is drawn, and afterwards the item
/// goes to where the body fell.
class PhysicsBody : public ImmaterialBody {
public:
    PhysicsBody(Ptr<DTOPhysicsBody> description, PageItem& item);
    ~PhysicsBody() override;

    /// Makes the body anew after the item's shape changed. It goes on as it moved.
    virtual void renewShape();
    float getGravityScale() const { return description->getGravityScale(); }
    b2Vec2 getLinearVelocity() const { return body ? body->GetLinearVelocity() : b2Vec2(0, 0); }
    void applyAngularImpulse(float impulse);

    void exit() override;
    void updateBehavior(float dt) override;
    void updateBeforePhysicsStep(float dt) override;
    void updateAfterPhysicsStep(float dt) override;
    void checkIfInsiteArea() override;
    void CollidesWithObject(ImmaterialBody* other) override;
    void runRotateAction() override;

    void setIsPhysicsOn(bool on) override;
    bool isPhysicsOn() const override { return body && body->IsEnabled(); }
    void applyForce(float x, float y) override;
    void applyLinearImpulse(b2Vec2 impulse) override;
    void setAngularVelocity(float velocity) override;
    void setLinearVelocity(b2Vec2 velocity) override;
    void SetGravity(float scale) override;
    b2Body* getBody() const override { return body; }

protected:
    bool hasCollidedRecently() const { return collidedRecently; }
    /// Where the item is, in the space in which bodies live.
    Point getPositionInWorld() const;
    /// Null once the item has left the page.
    PhysicsManager* getPhysics() const { return physics; }

private:
    void createBody();
    void createFixtures();
    void giveWeight();
    void updatePositionFromGraphics();
    void updatePositionFromPhysics();
    bool isInside(const ImmaterialBody& area) const;

    Ptr<DTOPhysicsBody> description;
    PhysicsManager* physics;
    b2Body* body = nullptr;
    bool collidedRecently = false;
    bool waits = false; ///< for its popup to open
    float collisionTimer;
    std::size_t rotateActionIndex = 0;
};

} // namespace pagemoor
