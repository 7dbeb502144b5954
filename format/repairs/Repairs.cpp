#include "format/repairs/Repairs.h"

namespace pagemoor {

Repairs::Repairs() {
    addActions();
    addBook();
    addGames();
    addItems();
    addMedia();
    addTexts();
    addWidgets();
}

const Repairs::Steps* Repairs::of(const RecordClass& recordClass) {
    static const Repairs repairs;
    auto found = repairs.table.find(&recordClass);
    return found == repairs.table.end() ? nullptr : &found->second;
}

} // namespace pagemoor
