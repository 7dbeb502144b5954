#include "DTO/kinds/waitingActions.h"

#include "DTO/records.h"

#include <algorithm>
#include <unordered_set>

namespace pagemoor {

namespace {

template <class... Kinds>
bool isOneOf(const DTOAction& action) {
    return (action.isInstanceOf<Kinds>() || ...);
}

/// Returns whether an action shows another block of a row that is not inside `hiddenBlock`. A row inside this
/// block can be prepared like all other items.
bool changesVisibleBlock(const DTOAction& action, const DTO* hiddenBlock) {
    if (!isOneOf<DTOActionGoToBlock, DTOActionNextBlock, DTOActionPreviousBlock, DTOActionNextPopUpBlock,
                 DTOActionPreviousPopUpBlock>(action))
        return false;
    const DTO* above = findAround<DTOPageItemBlock>(action);
    while (above && above != hiddenBlock) above = above->getParentDTO();
    return !above;
}

/// Returns whether the reader notices the effect of an action even if its item is hidden. Other actions are
/// not in this list, because existing books use them to prepare the items of a hidden block.
bool hasEffectWhileHidden(const DTOAction& action) {
    return !action.getSoundEffect().empty() ||
           isOneOf<DTOActionChangeBackgroundMusic, DTOActionFadeToBackgroundMusic, DTOStopSoundEffect,
                   DTOActionStartNarration, DTOActionStopNarration, DTOActionStartMovie, DTOActionStopVideo,
                   DTOActionPauseVideo, DTOActionResumeVideo, DTOActionResumeSerialet, DTOActionToggleVideo,
                   DTOActionVideoGoToTime, DTOActionMaximizeMinimizeVideo, DTOActionFadeToVideoSound,
                   DTOActionGoToKeyFrame, DTOActionTriggerCameraFrameTransition, DTOActionZoomTo,
                   DTOActionEarnBadge, DTOActionPanTo, DTOActionGoToPage, DTOActionGoToNextPage,
                   DTOActionGoToPreviousPage, DTOActionRefreshPage, DTOActionShowCCMessage,
                   DTOActionSaveScreenshot>(action);
}

/// Returns the action with this id that is nearest to `record` in the tree. Several blocks of a page may
/// contain actions with the same id.
DTOAction* findNearestAction(DTO& record, const std::string& id) {
    if (id.empty()) return nullptr;
    for (DTO* above = record.getParentDTO(); above; above = above->getParentDTO()) {
        for (auto* action : above->findByType<DTOAction>())
            if (action->getId() == id) return action;
        if (above->isInstanceOf<DTOPage>()) break;
    }
    return nullptr;
}

/// Returns the ids of all actions that an action starts, either immediately or when it ends. "Next Action For
/// Next Touch" is left out, because that action only starts when the reader touches the item again.
Strings getStartedActionIds(DTOAction& action) {
    Strings ids;
    auto records = action.getAllChildren();
    records.push_back(&action);
    for (const DTO* record : records)
        for (const Field* field : record->getClass().getFields()) {
            if (!DTOAction::areReferencedBy(*field) || field->key == "Next Action For Next Touch") continue;
            if (auto* one = std::get_if<Slot<std::string>>(&field->memberVariable))
                ids.push_back(record->*one->member);
            if (auto* list = std::get_if<Slot<Strings>>(&field->memberVariable))
                std::ranges::copy(record->*list->member, std::back_inserter(ids));
        }
    return ids;
}

bool waitsForVisibleBlock(DTOAction& action, const DTO* hiddenBlock,
                          std::unordered_set<const DTOAction*>& visited) {
    if (!visited.insert(&action).second) return false; // actions can start each other in a circle
    if (hasEffectWhileHidden(action) || changesVisibleBlock(action, hiddenBlock)) return true;
    return std::ranges::any_of(getStartedActionIds(action), [&](const auto& id) {
        auto* next = findNearestAction(action, id);
        return next && waitsForVisibleBlock(*next, hiddenBlock, visited);
    });
}

} // namespace

bool waitsForVisibleBlock(DTOAction& action) {
    std::unordered_set<const DTOAction*> visited;
    return waitsForVisibleBlock(action, findAround<DTOBlockItem>(action), visited);
}

} // namespace pagemoor
