#pragma once

#include "DTO/physics/DTOBehavior.h"
#include "Viewer/item/PageItem.h"

#include <box2d/box2d.h>

namespace pagemoor {

/// The connection between an item and the physics world of its page. It is created when the item enters the
/// scene. Functions that need a physics body do nothing if the item has none.
class Behavior {
public:
    virtual ~Behavior() = default;
    /// Creates the behaviour of an item from its record. Returns null if the record describes no body, and
    /// for all texts. Defined in `Viewer/page/BehaviorFactory.cpp`, because this folder does not know the
    /// derived classes.
    static std::unique_ptr<Behavior> factoryBehavior(const Ptr<DTOBehavior>& record, PageItem& item);

    PageItem& getItem() const { return item; }
    /// Returns whether the item is hidden because it is in a closed popup, in a closed tool bar, or in an
    /// invisible block. Such an item neither falls nor collides.
    bool isHiddenByContainer() const {
        for (const engine::Node* node = item.getParent(); node; node = node->getParent())
            if (!node->isVisible() && dynamic_cast<const PreparedBlock*>(node)) return true;
        return item.isHiddenByContainer();
    }
    /// Returns the width and height of the item's shape, without the scale of the item.
    Size getOutlineSize() const;
    /// Returns the centre of the item's shape in world coordinates.
    Point getOutlineCentre() const;
    /// Called when the item leaves the scene.
    virtual void exit() {}
    /// Called in every frame when the item is updated.
    virtual void updateBehavior(float /*dt*/) {}
    /// Called when the shape of the item has changed.
    virtual void renewShape() {}
    /// Moves the body to the position of the item. Called before the physics world moves the bodies.
    virtual void updateBeforePhysicsStep(float /*dt*/) {}
    virtual void updateAfterPhysicsStep(float /*dt*/) {}
    /// If the item is inside the area of an "Immaterial Body", starts the actions for this collision.
    virtual void checkIfInsiteArea() {}
    /// Called when the reader has rotated the device. Each call starts the next action in the list "On Rotate
    /// Action Id".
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

/// Turns the physics of an item on or off. With `reset`, the item also stops moving. Does nothing if the item
/// has no body.
void setIsPhysicsOn(PageItem& item, bool on, bool reset);

} // namespace pagemoor
