/*
 * Chooses the behavior object for an item: a solid body, an immaterial area, or null if the
 * description is missing or of another class, or if the item is a text.
 */
#include "Viewer/pm/book/page/item/Behavior/Behavior.h"

#include "DTO/text/DTOText.h"
#include "Viewer/pm/book/page/item/Behavior/PhysicsBody.h"

namespace pagemoor {

std::unique_ptr<Behavior> Behavior::factoryBehavior(const Ptr<DTOBehavior>& description, PageItem& item) {
    if (!description || item.getDTO()->is<DTOText>()) return nullptr;
    if (auto solid = cast<DTOPhysicsBody>(description)) return std::make_unique<PhysicsBody>(solid, item);
    if (auto area = cast<DTOImmaterialBody>(description)) return std::make_unique<ImmaterialBody>(area, item);
    return nullptr;
}

} // namespace pagemoor
