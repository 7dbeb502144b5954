#pragma once

#include "DTO/physics/DTOImmaterialBody.h"
#include "Viewer/item/Behavior.h"

namespace pagemoor {

class BodyContact;
class PhysicsManager;

/// An area that detects bodies inside the shape of its item, but does not stop them. It is also the base
/// class of solid bodies.
class ImmaterialBody : public Behavior {
public:
    ImmaterialBody(const Ptr<DTOImmaterialBody>& record, PageItem& item);
    ~ImmaterialBody() override;

    void setIsPhysicsOn(bool on) override { physicsOn = on; }
    bool isPhysicsOn() const override { return physicsOn; }
    void exit() override;

    /// Runs the actions of the item for a collision with `other`. Does nothing if `other` is null, which
    /// stands for a wall.
    virtual void CollidesWithObject(ImmaterialBody* other);
    /// Returns null if there was no collision yet, or if the other item does not exist any more.
    PageItem* getLastCollidedItem() const { return lastCollidedItem.get(); }

protected:
    /// Whether `PhysicsManager::getImmaterialBodies` contains the body. Solid bodies are not in this list,
    /// because the physics world detects their collisions.
    enum class ListedAsArea { No, Yes };
    ImmaterialBody(const Ptr<DTOImmaterialBody>& record, PageItem& item, ListedAsArea registered);
    /// Returns the current contact with another item, or begins a new one.
    std::shared_ptr<BodyContact> getContactWith(PageItem& other);

    PhysicsManager* physics; ///< null after the item has left the page

private:
    std::vector<std::string> actionsIdOnCollide;
    std::vector<std::shared_ptr<BodyContact>> contacts;
    WeakPtr<PageItem> lastCollidedItem;
    bool physicsOn;
};

} // namespace pagemoor
