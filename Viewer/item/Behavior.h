#pragma once

#include "DTO/physics/DTOBehavior.h"
#include "Viewer/item/PageItem.h"

#include <box2d/box2d.h>

namespace pagemoor {

/// Ties an item to the physics world of its page, from the moment it enters the scene until it leaves. Every
/// operation is safe without a body and without a page.
class Behavior {
public:
    virtual ~Behavior() = default;
    /// Null for a description without a body, and for every text. Written where the kinds are known, in
    /// `page/BehaviorFactory.cpp`.
    static std::unique_ptr<Behavior> factoryBehavior(const Ptr<DTOBehavior>& description, PageItem& item);

    PageItem& getItem() const { return item; }
    /// Whoever is put away meets nobody.
    bool isPutAway() const { return item.isPutAway(); }
    /// How large the item's outline is seen on the page.
    Size getObjectBox() const;
    /// The middle of it, in world points.
    Point getMiddlePoint() const;
    /// The item leaves the scene.
    virtual void exit() {}
    /// Every frame, before the page steps its world.
    virtual void updateBehavior(float /*dt*/) {}
    /// The item's shape has changed.
    virtual void renewShape() {}
    virtual void updateBeforePhysicsStep(float /*dt*/) {}
    virtual void updateAfterPhysicsStep(float /*dt*/) {}
    virtual void checkIfInsiteArea() {}
    virtual void runRotateAction() {}
    virtual void setIsPhysicsOn(bool) {}
    virtual bool isPhysicsOn() const { return false; }
    virtual void applyForce(float /*x*/, float /*y*/) {}
    virtual void applyLinearImpulse(b2Vec2) {}
    virtual void setAngularVelocity(float) {}
    virtual void setLinearVelocity(b2Vec2) {}
    virtual void SetGravity(float /*scale*/) {}
    virtual b2Body* getBody() const { return nullptr; }

protected:
    explicit Behavior(PageItem& item) : item(item) {}

    PageItem& item;
};

/// Nothing happens to an item without a body. One that is `reset` begins at rest.
void setIsPhysicsOn(PageItem& item, bool on, bool reset);

} // namespace pagemoor
