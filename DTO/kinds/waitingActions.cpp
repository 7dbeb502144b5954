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

/// Returns the block before `block` in its row. Returns null for the block with which the row begins, and for
/// all blocks of an episode.
DTOBlockItem* findBlockBefore(const DTO& block) {
    const auto* row = dynamic_cast<const DTOPageItemBlock*>(block.getParentDTO());
    if (!row || row->isInstanceOf<DTOSerialetItem>()) return nullptr;
    const auto blocks = row->getBlocks();
    const auto index = std::ranges::find(blocks, &block, &Ptr<DTOBlockItem>::get) - blocks.begin();
    return index > row->getCurrentBlockIndex() ? blocks[std::size_t(index - 1)].get() : nullptr;
}

/// Describes when the actions of a block replace this block by another block of the same row. In the comments
/// below, a timer is an action that shows another block, and that is started by "Start On Enter" or "Action
/// On Enter Id".
enum class BlockChange {
    Never,
    WhileHidden, ///< by a timer that already runs before the block is visible
    WhileVisible ///< after a touch, or by a timer that waits until the block is visible
};

BlockChange findBlockChange(DTOBlockItem& block) {
    // Actions with sounds always wait until their block is visible.
    std::vector<DTOAction*> timers, startedWhileVisible;
    auto addTimer = [&](DTOAction* timer) {
        (leadsTo(timer, hasEffectWhileHidden) ? startedWhileVisible : timers).push_back(timer);
    };
    for (DTO* record : block.findByType<DTO>())
        if (auto* action = dynamic_cast<DTOAction*>(record)) {
            if (action->getStartOnEnter()) addTimer(action);
            if (action->getRunOnClick() || action->isInstanceOf<DTOActionOnCollides>())
                startedWhileVisible.push_back(action);
            startedWhileVisible.push_back(findNearestAction(*action, action->getNextActionForNextTouch()));
        } else {
            auto* item = dynamic_cast<DTOPageItem*>(record);
            auto* timer = item ? findNearestAction(*item, item->getActionOnEnterId()) : nullptr;
            addTimer(timer);
            for (auto* started : findStartedActions(*record))
                if (started != timer) startedWhileVisible.push_back(started);
        }
    auto* row = findAround<DTOPageItemBlock>(block);
    auto* before = findBlockBefore(block);
    if (!before) {
        // The row itself can contain the timer of its first block.
        startedWhileVisible.push_back(findNearestAction(block, row->getActionOnEnterId()));
        for (const auto& action : row->getDtoActionList())
            if (action->getStartOnEnter()) startedWhileVisible.push_back(action.get());
    }
    auto changesRow = [&](DTOAction* action) {
        return leadsTo(action, [&](auto& next) {
            return showsAnotherBlock(next) && findAround<DTOPageItemBlock>(next) == row;
        });
    };
    if (std::ranges::any_of(startedWhileVisible, changesRow)) return BlockChange::WhileVisible;
    if (std::ranges::none_of(timers, changesRow)) return BlockChange::Never;
    return before && findBlockChange(*before) != BlockChange::WhileVisible ? BlockChange::WhileHidden
                                                                           : BlockChange::WhileVisible;
}

} // namespace

/// Compatibility: in existing slide shows, the timer of the second block already runs while the first block
/// is visible, and replaces the first block. So the first block has no timer of its own. If the timer of the
/// second block waited until this block is visible, the slide show would stop at the first block.
///
/// Therefore a timer only waits if something else can replace the previous block: a touch, or a timer of the
/// previous block that has waited too. "Go To Block", "Previous Block" and page changes also wait if the
/// previous block has no timer. Otherwise the reader might never see the block that contains them.
bool waitsForVisibleBlock(DTOAction& action, const DTO& item) {
    const DTO* block = &item;
    while (block && !block->isInstanceOf<DTOBlockItem>()) block = block->getParentDTO();
    if (leadsTo(&action, hasEffectWhileHidden)) return true;
    if (!leadsTo(&action, [&](auto& next) { return changesPage(next) || changesVisibleBlock(next, block); }))
        return false;
    auto* before = block ? findBlockBefore(*block) : nullptr;
    const auto change = before ? findBlockChange(*before) : BlockChange::WhileVisible;
    if (change != BlockChange::Never) return change == BlockChange::WhileVisible;
    return !leadsTo(&action, [&](auto& next) {
        return isOneOf<DTOActionNextBlock, DTOActionNextPopUpBlock>(next) &&
               findAround<DTOPageItemBlock>(next) == block->getParentDTO();
    });
}

} // namespace pagemoor
