#pragma once

#include "DTO/physics/DTOImmaterialBody.h"
#include "Viewer/body/Behavior.h"

namespace pagemoor {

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

private:
    std::vector<std::string> actionsIdOnCollide;
    WeakPtr<PageItem> lastCollidedItem;
    bool physicsOn;
};

} // namespace pagemoor
