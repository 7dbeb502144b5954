#include "DTO/action.h"
#include "DTO/item/DTOSprite.h"
#include "DTO/motion/DTOTouchMove.h"
#include "format/repairs/Repairs.h"
#include "utility/Log.h"

namespace pagemoor {

using kiv::util::log::Log, kiv::util::log::quoted;

namespace {

void registerActionId(DTOAction& action, RepairContext&) {
    DTOAction::updateMap(action.getId(), action.getId());
}

/// Divides volumes above 1 by 100, because some books store the volume as a percentage.
template <class Record>
void convertPercentToVolume(Record& record, RepairContext&) {
    if (record.getSoundVolume() > 1) record.setSoundVolume(record.getSoundVolume() / 100);
}

void readOldSound(DTOActionSoundEffect& action, RepairContext& in) {
    if (action.getSoundEffect().empty()) action.setSoundEffect(in.readText("Sound Effect File Path"));
    if (!action.getSoundLoop()) action.setSoundLoop(in.readValue("Loop", false));
}

void readOldSprite(DTOActionNewSprite& action, RepairContext& in) {
    std::string_view used = "Sprite";
    for (const char* key : {"Sprite Bubble", "Sprite Fade Out"}) {
        if (!in.has(key)) continue;
        if (action.getDtoSpriteFactoryItem()) {
            Log::WriteError(quoted(key) + " has no effect, because this action also has the key " +
                            quoted(used) + ". Remove one of the two keys");
            continue;
        }
        action.setDtoSpriteFactoryItem(in.readRecord<DTOSprite>(key, key, action));
        used = key;
    }
}

/// Reads the old key "Badge Id". The older programs ignored this key, and their books rely on this. Therefore
/// the key only has an effect in books of the newest version.
void readSingleBadge(DTOActionVerifyIfBadgeIsOwned& action, RepairContext& in) {
    std::string id = in.readText("Badge Id");
    if (id.empty()) return;
    if (!in.format().current)
        return kiv::util::log::Log::WriteError("\"Badge Id\" has no effect in a book of this version, and is "
                                               "lost if the book is converted. Use \"Badge Ids\" instead");
    Strings ids = action.getBadgeIds();
    ids.push_back(id);
    action.setBadgeIds(ids);
}

} // namespace

void Repairs::addActionRepairs() {
    addRepairBeforeReading(registerActionId);
    addRepairAfterReading(convertPercentToVolume<DTOAction>);
    addRepairAfterReading(convertPercentToVolume<DTOTouchMove>);
    addRepairAfterReading(readOldSound);
    addRepairAfterReading(readOldSprite);
    addRepairAfterReading(readSingleBadge);
}

} // namespace pagemoor
