#include "DTO/kinds/waitingActions.h"

#include "DTO/records.h"

#include <algorithm>

namespace pagemoor {

namespace {

template <class... Kinds>
bool isOneOf(const DTOAction& action) {
    return (action.isInstanceOf<Kinds>() || ...);
}

bool showsAnotherBlock(const DTOAction& action) {
    return isOneOf<DTOActionGoToBlock, DTOActionNextBlock, DTOActionPreviousBlock, DTOActionNextPopUpBlock,
                   DTOActionPreviousPopUpBlock>(action);
}

bool showsNextBlock(const DTOAction& action) {
    return isOneOf<DTOActionNextBlock, DTOActionNextPopUpBlock>(action);
}

bool changesPage(const DTOAction& action) {
    return isOneOf<DTOActionGoToPage, DTOActionGoToNextPage, DTOActionGoToPreviousPage, DTOActionRefreshPage>(
        action);
}

/// Returns whether an action shows another block of a row that is not inside `hiddenBlock`. A row inside this
/// block can be prepared like all other items.
bool changesVisibleBlock(const DTOAction& action, const DTO* hiddenBlock) {
    if (!showsAnotherBlock(action)) return false;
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
                   DTOActionEarnBadge, DTOActionPanTo, DTOActionShowCCMessage, DTOActionSaveScreenshot>(
               action);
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

/// Returns the actions that the fields of a record start. "Next Action For Next Touch" is left out, because
/// that action only starts when the reader touches the item again.
std::vector<DTOAction*> findStartedActions(DTO& record) {
    std::vector<DTOAction*> actions;
    auto add = [&](const std::string& id) {
        if (auto* action = findNearestAction(record, id)) actions.push_back(action);
    };
    for (const Field* field : record.getClass().getFields()) {
        if (!DTOAction::areReferencedBy(*field) || field->key == "Next Action For Next Touch") continue;
        if (auto* one = std::get_if<Slot<std::string>>(&field->memberVariable)) add(record.*one->member);
        if (auto* list = std::get_if<Slot<Strings>>(&field->memberVariable))
            std::ranges::for_each(record.*list->member, add);
    }
    return actions;
}

/// Returns whether an action, or another action that it starts, fulfils a condition.
template <class Condition>
bool leadsTo(DTOAction* first, Condition condition) {
    std::vector<DTOAction*> actions;
    if (first) actions.push_back(first);
    for (std::size_t i = 0; i < actions.size(); ++i) {
        if (condition(*actions[i])) return true;
        for (DTO* record : actions[i]->findByType<DTO>())
            for (auto* next : findStartedActions(*record))
                if (!std::ranges::count(actions, next)) actions.push_back(next);
    }
    return false;
}

/// Returns whether an action, or another action that it starts, makes `row` show another block. `isChange`
/// returns whether an action of this class counts.
bool changesRow(DTOAction* action, const DTO* row, bool (*isChange)(const DTOAction&)) {
    return leadsTo(action,
                   [&](auto& next) { return isChange(next) && findAround<DTOPageItemBlock>(next) == row; });
}

/// Returns the previous block of the same row. Returns null if `block` is the first one that the reader sees,
/// which is not always the first one in the row. Also returns null for all blocks of an episode.
DTOBlockItem* findBlockBefore(const DTO& block) {
    const auto* row = dynamic_cast<const DTOPageItemBlock*>(block.getParentDTO());
    if (!row || row->isInstanceOf<DTOSerialetItem>()) return nullptr;
    const auto blocks = row->getBlocks();
    const auto index = std::ranges::find(blocks, &block, &Ptr<DTOBlockItem>::get) - blocks.begin();
    return index > std::max(0, row->getCurrentBlockIndex()) ? blocks[std::size_t(index - 1)].get() : nullptr;
}

/// Returns the actions that start when the item is created, for example timers.
std::vector<DTOAction*> findActionsOnEnter(DTOPageItem& item) {
    std::vector<DTOAction*> actions{findNearestAction(item, item.getActionOnEnterId())};
    for (const auto& action : item.getDtoActionList())
        if (action->getStartOnEnter()) actions.push_back(action.get());
    return actions;
}

/// Returns whether a touch or a timer in the block shows another block of the same row. For the first block,
/// timers of the row itself and of the items that contain the row count too.
bool canShowAnotherBlock(DTOBlockItem& block) {
    auto* row = findAround<DTOPageItemBlock>(block);
    auto showsAnother = [&](DTOAction* action) { return changesRow(action, row, showsAnotherBlock); };
    auto showsNext = [&](DTOAction* action) { return changesRow(action, row, showsNextBlock); };
    for (DTO* record : block.findByType<DTO>()) {
        auto* action = dynamic_cast<DTOAction*>(record);
        auto started = action ? std::vector{findNearestAction(*action, action->getNextActionForNextTouch())}
                              : findStartedActions(*record);
        if (action && (action->getStartOnEnter() || action->getRunOnClick() ||
                       action->isInstanceOf<DTOActionOnCollides>()))
            started.push_back(action);
        if (std::ranges::any_of(started, showsAnother)) return true;
    }
    if (findBlockBefore(block)) return false;
    // An item that contains the row only counts if it starts "Next Block". Popups also start "Go To Block",
    // but only to show the first block again.
    auto starts = [](DTOPageItem& item, auto condition) {
        return std::ranges::any_of(findStartedActions(item), condition) ||
               std::ranges::any_of(findActionsOnEnter(item), condition);
    };
    if (starts(*row, showsAnother)) return true;
    for (auto* item = findAround<DTOPageItem>(*row); item; item = findAround<DTOPageItem>(*item))
        if (starts(*item, showsNext)) return true;
    return false;
}

/// Searches a block for a timer that shows the next block, and that may start while its own block is still
/// hidden. Returns the first such timer, or null.
DTOAction* findTimerForNextBlock(DTOBlockItem& block) {
    for (auto* item : block.findByType<DTOPageItem>())
        for (auto* action : findActionsOnEnter(*item))
            if (changesRow(action, block.getParentDTO(), showsNextBlock) &&
                !leadsTo(action, hasEffectWhileHidden))
                return action;
    return nullptr;
}

} // namespace

/// An action that changes the block or the page usually waits until its block is visible. It starts early,
/// while its block is still hidden, in two cases:
/// 1. The action is a "Next Block", and nothing in the previous block shows another block.
/// 2. The timer of the previous block has already run early. This timer does not run again, so only this
///    action can continue the slide show.
///
/// Compatibility: in existing slide shows, the first block has no timer of its own. The timer of the second
/// block already runs while the first block is visible, and then shows the second block. If this timer waited
/// until its own block is visible, the slide show would stop at the first block.
bool waitsForVisibleBlock(DTOAction& action, const DTO& item,
                          const std::unordered_set<const DTO*>& blocksBuiltInAdvance) {
    const DTO* block = &item;
    while (block && !block->isInstanceOf<DTOBlockItem>()) block = block->getParentDTO();
    if (leadsTo(&action, hasEffectWhileHidden)) return true;
    if (!leadsTo(&action, [&](auto& next) { return changesPage(next) || changesVisibleBlock(next, block); }))
        return false;
    auto* before = block ? findBlockBefore(*block) : nullptr;
    if (!before) return true;
    if (!canShowAnotherBlock(*before)) return !changesRow(&action, block->getParentDTO(), showsNextBlock);
    auto* timer = blocksBuiltInAdvance.contains(before) ? findTimerForNextBlock(*before) : nullptr;
    return !timer || waitsForVisibleBlock(*timer, *before, blocksBuiltInAdvance);
}

} // namespace pagemoor
