#pragma once

#include "DTO/physics/DTOImmaterialBody.h"
#include "Viewer/item/Behavior.h"

namespace pagemoor {

class Meeting;
class PhysicsManager;

/// Notices bodies that come into the item's shape, and lets them through.
class ImmaterialBody : public Behavior {
public:
    ImmaterialBody(const Ptr<DTOImmaterialBody>& description, PageItem& item);
    ~ImmaterialBody() override;

    void setIsPhysicsOn(bool on) override { physicsOn = on; }
    bool isPhysicsOn() const override { return physicsOn; }
    void exit() override;

    /// Runs what the item does on a collision. Null for a wall, which is nobody.
    virtual void CollidesWithObject(ImmaterialBody* other);
    /// Null once that is gone.
    PageItem* getLastCollidedItem() const { return lastCollidedItem.get(); }

protected:
    /// For solid kinds, which the world itself keeps.
    enum class Registered { No, Yes };
    ImmaterialBody(const Ptr<DTOImmaterialBody>& description, PageItem& item, Registered registered);
    /// The one that goes on, or a new one.
    std::shared_ptr<Meeting> meetingWith(PageItem& other);

    PhysicsManager* physics; ///< null once the item has left the page

private:
    std::vector<std::string> actionsIdOnCollide;
    std::vector<std::shared_ptr<Meeting>> meetings;
    WeakPtr<PageItem> lastCollidedItem;
    bool physicsOn;
};

} // namespace pagemoor
