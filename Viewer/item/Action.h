#pragma once

#include "DTO/action/DTOAction.h"
#include "DTO/kinds/waitingActions.h"
#include "Viewer/book/Page.h"
#include "Viewer/item/PageItem.h"

#include <optional>
#include <unordered_set>

namespace pagemoor {

/// An action of an item, such as a movement, a fade or a page change. Each derived class creates an engine
/// action (`engine::Action`) with its own effect. This class adds everything that all actions have in common,
/// such as the sound, the delay and the next action.
///
/// These are all steps from the start of an action to the start of the next actions:
///
/// 1. An event calls `runAction` or `forceRunAction`. For example, the reader touches the item, the item
///    collides, the page opens, or another action runs.
/// 2. `getBaseAction` of the derived class creates an engine action with the effect.
/// 3. `runAction` checks whether the item is busy with an action that blocks other actions ("Is Force Action"
///    0). If the item is busy, the new action does not start. `forceRunAction` skips this check.
/// 4. `combineWithSoundAndTiming` combines the engine action with the image offset, the easing, the sound,
///    the delay, the repetitions and the next actions of the record.
/// 5. `run` adds the engine action to the item. The engine action begins in the next frame.
/// 6. At its beginning, the engine action starts the "Simultaneous Actions" (see
///    `combineWithSimultaneousActions`).
/// 7. After the duration of the sound, the engine action starts the "Action When Sound Finished" (see
///    `combineWithSound`).
/// 8. When the effect and all repetitions have ended, the engine action starts the "Next Action In Sequence"
///    (see `combineWithNextAction`).
///
/// Exceptions:
///
/// * Some actions choose the next action themselves, for example `ActionVariableEqualTo`. They call
///   `runActionById` or `forceRunActionById`.
/// * If the action has failed, for example because no adult has allowed a purchase, step 8 is skipped.
/// * If the item is removed from the page, the engine action ends immediately, and no next action starts.
///
/// Actions refer to each other by their ids. Some items exist in several copies, and each copy has its own
/// ids ("Use UDID"). An action inside such a copy first searches an id in this copy, and then on the whole
/// page.
class Action : public kiv::util::IPtr {
public:
    Action(PageItem& owner, Ptr<DTOAction> record);

    const std::string& getActionId() const { return actionId; }
    /// Returns the item that the action changes, or null if this item was deleted.
    PageItem* getTarget() const { return target.get(); }
    /// Sets the item that the action changes.
    void setOwner(PageItem& item) { target = &item; }

    enum class Force { No, Yes };
    /// Starts the action. Returns false if the action did not start, for example because the item that the
    /// action changes is being removed. Without `Force::Yes`, the action also does not start if this item is
    /// busy with another action.
    bool runAction(Force force = Force::No);
    /// Like `runAction(Force::Yes)`, but also starts the action if the item that the action changes is being
    /// removed.
    bool forceRunAction();
    /// Marks the action as ended, so that it can start again. Despite its name, the function does not stop
    /// the running effect.
    virtual void stopAction();
    /// Called after the actions of an item were stopped, for each action that was running before. If the
    /// effect of this action was stopped, taps cannot start the action until another event has started it.
    ///
    /// Compatibility: in existing books, "Stop All Actions" also ends the reaction of an item to taps.
    void disableTapIfStopped() { latestRun.wasStopped = isThisActionDone(); }
    /// Returns whether `task` is a part of the action that is being executed at the moment. An action that
    /// stops all actions of an item uses this function, so that it does not stop itself.
    static bool isTaskOfCurrentAction(const engine::Task& task);
    /// Returns whether `task` belongs to the last run of this action, and this action begins an endless chain
    /// of "Animation" actions. Such a chain leads back to one of its actions.
    bool isTaskOfEndlessAnimation(const engine::Task& task) const;
    void onExit();

    /// Called when a finger touches the item. The touch may start the action later, when the finger is
    /// lifted.
    virtual void onFingerDown() {}

    // --- Actions with "While Touched"
    /// If `touched` is true, continues the action and its looping sound. Otherwise pauses the action and
    /// stops the sound. Called when a touch of the item begins, and when it ends.
    void setTouched(bool touched);
    /// Sets the speed of the running action. 1 is the normal speed, and 0 pauses the action.
    virtual void setSpeed(float speed);
    /// Called when `setTouched` has paused the running action.
    virtual void pauseAction() {}
    /// Called when `setTouched` has continued the running action.
    virtual void resumeAction() {}

    /// Returns true if the action has ended or was stopped, or if it never ran.
    bool isThisActionDone() const;
    /// Returns whether the action, its simultaneous actions and all next actions have ended.
    bool isChainOfActionsDone() const;
    /// Returns whether an adult has answered the question of a parental gate for the last run. The actions
    /// that this run starts get the same value.
    bool isApprovedByAdult() const { return latestRun.approvedByAdult; }
    void setApprovedByAdult() { latestRun.approvedByAdult = true; }
    bool isToRunOnClick() const { return record->getRunOnClick(); }
    bool canStartOnTap() const { return isToRunOnClick() && isThisActionDone() && !latestRun.wasStopped; }
    /// Returns whether this is an "On Collides" action for the object with which the item has collided last.
    virtual bool startsOnCurrentCollision() const { return false; }
    /// Returns whether the action opens a popup. A paused item cannot start such an action.
    virtual bool opensPopup() const { return false; }
    /// Returns whether other actions of the item may start while this action is running ("Is Force Action").
    bool isForceAction() const { return record->getIsForceAction(); }
    bool isWhileTouched() const { return record->getIsWhileTouched(); }
    /// Returns whether the action may start again while a collision lasts. This is the case if the action has
    /// a duration and has ended.
    virtual bool mayRunAgainDuringCollision() const { return hasDuration && isChainOfActionsDone(); }
    /// Called repeatedly while the collision that has started the action lasts. `mayBeBounce` is true if the
    /// item may be bouncing on a trampoline.
    virtual void onCollisionContinues(bool mayBeBounce);
    /// Returns whether the action starts when its item enters the scene ("Start On Enter").
    bool startsOnEnter() const { return record->getStartOnEnter(); }
    /// Returns whether the action must not start before the block that contains `item` is visible. This item
    /// starts the action, but the action may belong to another item.
    bool waitsForVisibleBlock(const PageItem& item) const {
        return pagemoor::waitsForVisibleBlock(*record, *item.getDTO(), page.blocksBuiltInAdvance);
    }
    /// Must be called after the start of an action that starts when its item appears. The effect begins in
    /// the next frame. Without this call, an item that is hidden or fades in would be fully visible for one
    /// frame.
    void prepareFirstFrame() {
        if (!isThisActionDone() && record->getDelayToRun() <= 0 && !isWhileTouched()) applyInitialState();
    }
    const std::string& getNextActionForNextTouch() const { return record->getNextActionForNextTouch(); }
    /// Returns the name of the item copy that contains the action (see `PageItem::getItemCopyName`).
    const std::string& getItemCopyName() const { return itemCopyName; }

    /// Makes the id of the action refer to this action, even if another action on the page has the same id.
    void registerUnderId();

    /// Creates the engine action for one run. Returns null if there is nothing to run.
    virtual Ptr<engine::Action> getBaseAction() = 0;

protected:
    /// Returns true if the engine action runs on the nodes that draw the item, such as its image. Returns
    /// false if the engine action runs on the item itself.
    virtual bool runsOnDrawnNodes() const { return false; }
    virtual bool isFade() const { return false; }
    /// Sets the visibility and opacity that the target has at the beginning of the effect.
    virtual void applyInitialState() {}
    /// Returns the node that runs the engine action if `runsOnDrawnNodes` is false. This is usually the item
    /// itself. Popups and pages are never paused, so an action that opens or closes a popup runs on this
    /// popup, and a page change runs on the page if the item is paused.
    virtual engine::Node& getNode(PageItem& item) const;
    /// Returns whether the effect of the last run has ended. The next actions may still be running.
    bool isEffectDone() const { return isThisActionDone() || latestRun.hasExecutedEffect; }
    /// Returns whether the effect is repeated while a collision lasts, without the sound and the next
    /// actions.
    virtual bool repeatsEffectDuringCollision() const { return false; }
    /// Calls `repeat`, which repeats the effect of the action. During a bounce on a trampoline, the call
    /// comes one frame later. An action has its first effect one frame after its start, and ignores earlier
    /// repetitions, so some pushes would be lost without this delay.
    void repeatDuringCollision(bool mayBeBounce, std::function<void()> repeat);
    /// Combines an engine action with the sound, the delay and the other effects of the record (step 4 of the
    /// class comment).
    virtual Ptr<engine::Action> combineWithSoundAndTiming(Ptr<engine::Action> baseAction);
    /// Returns an engine action that calls `work` with the target of this `Action`. If this `Action` or the
    /// target was deleted before, `work` is not called. If `property` is set, for example to the opacity,
    /// `work` is also not called if a newer action changes this property of the target.
    Ptr<engine::Action> createCallWithTarget(std::function<void(PageItem& target)> work,
                                             std::optional<engine::NodeProperty> property = {});
    /// Converts the end position of a movement from the book file (see `PageItem::convertActionPosition`).
    Point convertActionPosition(Point bookPosition) const {
        return target ? target.get()->convertActionPosition(bookPosition) : bookPosition;
    }
    /// Returns whether the action shows another page.
    virtual bool changesPage() const { return false; }
    /// Returns whether the action removes its own item, for example together with the page. The next action
    /// then starts without a delay, because this action ends when the item is removed.
    virtual bool removesItem() const { return changesPage(); }
    /// Logs an error for the book authors, because the target is an item that does not support this action.
    void reportUnsuitableTarget(const PageItem& target) const;
    /// Returns the item with this id, or null. Some items exist in several copies, and each copy has its own
    /// ids ("Use UDID"). Inside such a copy, the copy is searched first, and then the whole page.
    PageItem* findItem(const std::string& id) const { return page.findItem(id, itemCopyName); }
    Action* findAction(const std::string& id) const { return page.findAction(id, itemCopyName); }
    /// Starts another action by its id. If the item that the other action changes is busy, the other action
    /// does not start.
    void runActionById(const std::string& id);
    /// Starts another action by its id, even if the item that the other action changes is busy.
    void forceRunActionById(const std::string& id);

    /// Information about the last run. It is reset when the action starts again.
    struct {
        WeakPtr<Action> startedBy; ///< the action that started this run, or null
        bool approvedByAdult = false;
        /// Whether this run has failed. In this case, the next action in the sequence does not start. Each
        /// run has its own flag, because callbacks of an earlier run may arrive after a new run has begun.
        std::shared_ptr<bool> failed = std::make_shared<bool>(false);
        bool hasStartedOtherAction = false; ///< whether the effect of this run has started another action
        bool wasStopped = false;
        bool hasExecutedEffect = false; ///< always false for a repeated effect
        /// Whether the looping sound was stopped because the touch has ended.
        bool loopingSoundStopped = false;
    } latestRun;
    const Ptr<DTOAction> record;
    Page& page; ///< the page of the item that has this action

private:
    bool isTaskOfLastRun(const engine::Task& task) const;
    bool run(Ptr<engine::Action> baseAction);
    bool hasTooManyRuns();
    bool isChainDone(std::unordered_set<const Action*>& visited) const;
    Ptr<engine::Action> createSingleCall(std::function<void()> work);
    Ptr<engine::Action> combineWithSound(Ptr<engine::Action> baseAction);
    float getSoundDuration();
    /// Starts the sound, unless the action has already started it in the same frame. A second start would
    /// only make the sound louder. Second starts happen with a "Play Count", and when a popup opens. If the
    /// action is repeated in every frame, the sound only starts again after it has ended, or after a new
    /// touch.
    void startSound(bool isRepeatedInEveryFrame);
    Ptr<engine::Action> combineWithSimultaneousActions(Ptr<engine::Action> baseAction);
    Ptr<engine::Action> combineWithNextAction(Ptr<engine::Action> baseAction);

    WeakPtr<PageItem> target;
    const std::string itemCopyName, actionId;
    bool hasDuration = false;       ///< whether the last run had a duration
    std::int64_t nextSoundTime = 0; ///< the earliest time of the next sound, in microseconds
    float soundDuration = -1;       ///< in seconds, or negative if the duration was not read yet
    /// The engine actions of the last run, one for each node that runs the effect.
    EngineActions latestEngineActions;
    /// One engine action for each run that may not have ended yet, including the last run.
    std::vector<WeakPtr<engine::Action>> unfinishedEngineActions;
};

} // namespace pagemoor
