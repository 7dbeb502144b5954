#include "DTO/book/ErrorContext.h"
#include "DTO/text/DTOText.h"
#include "Viewer/body/Hole.h"
#include "Viewer/body/PhysicsBodyWithThrust.h"
#include "Viewer/game/BossAndHero.h"

namespace pagemoor {

std::unique_ptr<Behavior> Behavior::factoryBehavior(const Ptr<DTOBehavior>& description, PageItem& item) {
    // A text gets no body in the physics world, because each of its words has its own body.
    if (!description || item.getDTO()->isInstanceOf<DTOText>()) return nullptr;
    // A hole needs no shape if it is only the exit for items that have fallen into another hole.
    if (!item.getShape() && !item.getDTO()->getDtoShape() && description->isInstanceOf<DTOImmaterialBody>() &&
        !description->isInstanceOf<DTOHole>()) {
        ErrorContext place(*item.getDTO());
        kiv::util::log::Log::WriteError("This item neither falls nor collides, because it has no \"Shape\"");
    }
    if (auto floating = cast<DTOPhysicsBodyWithThrust>(description))
        return std::make_unique<PhysicsBodyWithThrust>(floating, item);
    if (auto boss = cast<DTOBoss>(description)) return std::make_unique<Boss>(boss, item);
    if (auto hero = cast<DTOHero>(description)) return std::make_unique<Hero>(hero, item);
    if (auto solid = cast<DTOPhysicsBody>(description)) return std::make_unique<PhysicsBody>(solid, item);
    if (auto hole = cast<DTOHole>(description)) return std::make_unique<Hole>(hole, item);
    if (auto area = cast<DTOImmaterialBody>(description)) return std::make_unique<ImmaterialBody>(area, item);
    return nullptr;
}

} // namespace pagemoor
