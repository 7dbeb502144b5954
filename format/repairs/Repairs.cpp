#include "format/repairs/Repairs.h"

namespace pagemoor {

Repairs::Repairs() {
    addActionSteps();
    addBookSteps();
    addGameSteps();
    addItemSteps();
    addMediaSteps();
    addTextSteps();
    addWidgetSteps();
}

const Repairs::Steps* Repairs::getStepsFor(const RecordClass& recordClass) {
    static const Repairs repairs;
    auto found = repairs.stepsByClass.find(&recordClass);
    return found == repairs.stepsByClass.end() ? nullptr : &found->second;
}

} // namespace pagemoor
