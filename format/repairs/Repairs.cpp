/*
 * Fills one table with the repairs of all groups at the first lookup and afterwards only reads it,
 * so returned pointers stay valid while the program runs.
 */
#include "format/repairs/Repairs.h"

namespace pagemoor {

Repairs::Repairs() {
    addActionRepairs();
    addBookRepairs();
    addGameRepairs();
    addItemRepairs();
    addMediaRepairs();
    addTextRepairs();
    addWidgetRepairs();
}

const Repairs::ClassRepairs* Repairs::getRepairsFor(const RecordClass& recordClass) {
    static const Repairs repairs;
    auto found = repairs.repairsByClass.find(&recordClass);
    return found == repairs.repairsByClass.end() ? nullptr : &found->second;
}

} // namespace pagemoor
