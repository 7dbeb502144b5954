#include "Viewer/item/ActionDelegate.h"

#include "DTO/book/ErrorContext.h"
#include "DTO/item/DTOClippingArea.h"
#include "DTO/item/DTOLine.h"
#include "DTO/item/DTOSprite.h"
#include "DTO/item/DTOSprite3D.h"
#include "DTO/item/DTOTouchableArea.h"
#include "DTO/motion/DTOTouchMove.h"
#include "DTO/text/DTOText.h"
#include "DTO/util/PMLanguage.h"
#include "Viewer/book/Page.h"
#include "utility/Log.h"

namespace pagemoor {

using kiv::util::log::Log;

namespace {

/// Returns whether an item of this class reacts to touches only if it has a "Shape". Most other items create
/// a shape themselves, or let the items inside them react.
bool needsShapeForTouches(const DTOPageItem& item) {
    const RecordClass& itemClass = item.getClass();
    return item.isInstanceOf<DTOSprite>() || item.isInstanceOf<DTOSprite3D>() ||
           item.isInstanceOf<DTOTouchableArea>() || item.isInstanceOf<DTOLine>() ||
           &itemClass == &DTOItemGroup::recordClass() || &itemClass == &DTOClippingArea::recordClass();
}

} // namespace

void ActionDelegate::initActionList() {
    if (!actions.empty() || !owner.getDTO()->getInitializeActions() || PageItem::isPlaybackDisabled()) return;
    for (const auto& record : owner.getDTO()->getDtoActionList())
        if (PMLanguage::isElementForLanguage(record->getLanguage(), owner.getBook().getLanguage()))
            if (auto action = factoryAction(owner, record)) actions.push_back(std::move(action));
}

void ActionDelegate::registerActions() {
    for (const auto& action : actions) action->registerUnderId();
}

void ActionDelegate::onEnter() {
    const bool wantsTouch = std::ranges::any_of(actions, [](const auto& a) { return a->isToRunOnClick(); });
    // A tap cannot start the actions of a text, because the words of the text receive the touches, and words
    // have no actions.
    const bool isText = owner.getDTO()->isInstanceOf<DTOText>();
    const bool lacksShape = !owner.getShape() && !owner.getDTO()->getDtoShape() &&
                            (isText || needsShapeForTouches(*owner.getDTO()));
    if ((wantsTouch && isText) || ((wantsTouch || owner.getDTO()->getDtoTouchMove()) && lacksShape)) {
        ErrorContext place(*owner.getDTO());
        Log::WriteError(
            std::string(wantsTouch ? "\"Run OnClick\"" : "\"On Touch Move\"") +
            (wantsTouch && isText
                 ? " has no effect on a text, because texts do not react to touches. Put a "
                   "\"Touchable Area\" over the text. An action with \"Run OnClick\" 1 in this area "
                   "can start the action of the text by \"Next Action In Sequence\""
                 : " has no effect, because this item has no \"Shape\". Add a \"Shape\" of the "
                   "class \"Bounding Box\""));
    }
    for (const auto& action : actions)
        if (action->startsOnEnter() &&
            (owner.areContainingBlocksVisible() || !action->waitsForVisibleBlock(owner)))
            action->forceRunAction();
    // This is a separate loop, because "Toggle Fade In Fade Out" checks at its start whether the item is
    // visible. `prepareFirstFrame` can hide the item.
    for (const auto& action : actions)
        if (action->startsOnEnter()) action->prepareFirstFrame();
}

void ActionDelegate::onBlockShown() {
    for (const auto& action : actions)
        if (action->startsOnEnter() && action->waitsForVisibleBlock(owner) && action->forceRunAction())
            action->prepareFirstFrame();
}

void ActionDelegate::onExit() {
    for (const auto& action : actions) action->onExit();
}

void ActionDelegate::stopAndDisableTap(const std::function<void()>& stop) {
    auto running = actions;
    std::erase_if(running, [](const auto& action) { return action->isThisActionDone(); });
    stop();
    for (const auto& action : running) action->disableTapIfStopped();
}

void ActionDelegate::runTouchAction(Action::Force force) {
    if (!nextTapActionId.empty()) {
        start(owner.getPage().findAction(nextTapActionId, nextTapItemCopyName), force);
        return;
    }
    auto next = std::ranges::find_if(actions, &Action::canStartOnTap);
    if (next != actions.end()) start(*next, force);
}

void ActionDelegate::setApprovedByAdult() {
    for (const auto& action : actions)
        if (action->isToRunOnClick() && !action->isThisActionDone()) action->setApprovedByAdult();
}

bool ActionDelegate::runActionById(const std::string& id, bool setTargetToOwner) {
    return start(owner.findAction(id), Action::Force::No, setTargetToOwner);
}

void ActionDelegate::forceRunActionById(const std::string& id, bool setTargetToOwner) {
    start(owner.findAction(id), Action::Force::Yes, setTargetToOwner);
}

void ActionDelegate::runActionOnAppearance(const std::string& id) {
    Ptr<Action> action = owner.findAction(id);
    if (start(action)) action->prepareFirstFrame();
}

/// If the action starts, the next tap runs the "Next Action For Next Touch" of this action. Otherwise the
/// action for the next tap stays the same.
bool ActionDelegate::start(Ptr<Action> action, Action::Force force, bool setTargetToOwner) {
    if (!action || (action->opensPopup() && owner.isPaused())) return false;
    if (setTargetToOwner) action->setOwner(owner);
    if (!(force == Action::Force::Yes ? action->forceRunAction() : action->runAction())) return false;
    // If an adult has allowed the use of this item, the action is allowed too, even if it changes another
    // item.
    if (owner.isApprovedByAdult()) action->setApprovedByAdult();
    nextTapActionId = action->getNextActionForNextTouch();
    nextTapItemCopyName = action->getItemCopyName();
    return true;
}

Ptr<Action> ActionDelegate::getActionById(const std::string& id) const {
    auto found = std::ranges::find(actions, id, &Action::getActionId);
    return found == actions.end() ? nullptr : *found;
}

void ActionDelegate::stopActionById(const std::string& id) {
    if (auto* action = owner.findAction(id)) action->stopAction();
}

void ActionDelegate::pauseAndResumeActions(bool resume) {
    for (const auto& action : actions)
        if (action->isWhileTouched()) action->setTouched(resume);
}

bool ActionDelegate::isRunningAction() const {
    return std::ranges::any_of(actions, [](const auto& action) {
        return !action->isForceAction() && !action->isChainOfActionsDone();
    });
}

} // namespace pagemoor
