/*
 * Completes page items, physics bodies and walls after they have been read, by turning keys and
 * conventions of older book formats into fields of the records. The repairs are registered at the
 * end; each changes one record, using a context that gives access to the keys, the type name and
 * the format. Repairs that add a physics body share `readBody` and keep a body that is already
 * there, so they depend on the reader having set the fields first.
 */
#include "DTO/item.h"

#include "DTO/game/DTOCharacter.h"
#include "DTO/game/DTOPuzzlePiece.h"
#include "DTO/motion.h"
#include "DTO/physics.h"
#include "format/repairs/Repairs.h"

namespace pagemoor {

using kiv::util::make;

namespace {

void completeItem(DTOPageItem& item, RepairContext& in) {
    const BookFormat& format = in.format();
    if (item.getName() == item.getId()) {
        // The counters are static, so numbering continues from one book to the next while the
        // program runs. Each format version has its own, and `format.version` must not exceed
        // `version4.version`.
        static int counters[version4.version + 1];
        item.setGeneratedName("Item " + std::to_string(++counters[format.version]));
    }
    if (!format.hasAnchorPointMarkers) item.setSpriteAnchorPoint(nullptr);
    // Must follow the removal above: in a format where both conditions hold, the marker that was
    // read is replaced by a new one.
    if (format.addsAnchorPointMarkers && !item.getSpriteAnchorPoint()) item.createDTOSpriteAnchorPoint();
    // Only calculated shapes have edges. If the item has another shape, the edges in the file are outdated
    // and are removed.
    auto shape = item.getDtoShape();
    if (format.current && !(shape && shape->isInstanceOf<DTOCalculatedShape>())) item.setEdgesSet(Records());
}

void resetContainerAnchor(DTOPageItemContainer& container, RepairContext& in) {
    if (!in.format().ignoresContainerAnchors) return;
    container.setAnchorX(0);
    container.setAnchorY(0);
}

/// Reads the settings of a physics body. In older books, they are stored in the dictionary of the sprite.
Ptr<DTOPhysicsBody> readBody(const RepairContext& in, Ptr<DTOPhysicsBody> body) {
    body->setBodyName(in.readText("Body Name"));
    body->setBodyType(in.readValue("Body Type", BodyType::Dynamic));
    body->setActionsIdOnCollide(in.readValue<Strings>("On Collides Action Ids"));
    body->setIsPhysicsOn(in.readValue("Is Physics On", true));
    body->setGravityScale(in.readValue("Gravity Scale", 1.0f));
    body->setRotateActionIds(in.readValue<Strings>("On Rotate Action Id"));
    return body;
}

void readSpriteBody(DTOSprite& sprite, RepairContext& in) {
    if (sprite.getBehavior()) return;
    if (in.typeName == "Sprite With Physics") sprite.setBehavior(readBody(in, make<DTOPhysicsBody>()));
    if (in.typeName == "Sprite With Physics And Thrust") {
        auto body = make<DTOPhysicsBodyWithThrust>();
        body->setObjectDensity(in.readValue("Object Density", 2.0f));
        body->setAerodinamicFormConstant(in.readValue("Aerodinamic Form Constant", 0.0f));
        sprite.setBehavior(readBody(in, body));
    }
}

template <class Item>
void addBody(Item& item, RepairContext& in) {
    // The type name is not checked here, so a record without any physics keys also gets a body:
    // dynamic, switched on and with gravity scale 1.
    if (!item.getBehavior()) item.setBehavior(readBody(in, make<DTOPhysicsBody>()));
}

/// Adds a physics body to a puzzle piece. The body is inactive until an action activates it.
void addPieceBody(DTOPuzzlePiece& piece, RepairContext& in) {
    if (piece.getBehavior()) return;
    auto body = readBody(in, make<DTOPhysicsBody>());
    // Must come after `readBody`, which sets this flag from the file, or to true if the key is
    // missing.
    body->setIsPhysicsOn(false);
    piece.setBehavior(body);
}

void readOldCollisionFilter(DTOWall& wall, RepairContext& in) {
    // One value other than zero is enough to keep all three as they were read.
    if (wall.getMask() || wall.getCategory() || wall.getGroup()) return;
    // Turns a list of bit numbers into a 16-bit value: {0, 1} gives 3 and {1} gives 2. Numbers
    // outside 0 to 15 are skipped, because they do not fit into the result.
    auto bits = [&](std::string_view key, const Ints& missing) {
        unsigned value = 0;
        for (int bit : in.readValue(key, missing))
            if (bit >= 0 && bit < 16) value |= 1u << bit;
        return std::uint16_t(value);
    };
    wall.setMask(bits("Mask", {0, 1}));
    wall.setCategory(bits("Category", {0, 1}));
    wall.setGroup(bits("Group", {1}));
}

void readSingleShapeFile(DTOWorldForPhysics& world, RepairContext& in) {
    Strings paths = world.getShapeFilePaths();
    if (std::string path = in.readText("Shape File Path"); !path.empty()) paths.push_back(path);
    world.setShapeFilePaths(paths);
}

} // namespace

void Repairs::addItemRepairs() {
    addRepairAfterReading(completeItem);
    addRepairAfterReading(resetContainerAnchor);
    addRepairAfterReading(readSpriteBody);
    addRepairAfterReading(addBody<DTOSpriteBubble>);
    addRepairAfterReading(addBody<DTOCharacter>);
    addRepairAfterReading(addPieceBody);
    addRepairAfterReading(readOldCollisionFilter);
    addRepairAfterReading(readSingleShapeFile);
}

} // namespace pagemoor
