#include "Viewer/item/Action.h"

#include "DTO/action/DTOActionAnimation.h"
#include "DTO/book/ErrorContext.h"
#include "DTO/kinds/acceptedActions.h"
#include "Viewer/book/Page.h"
#include "Viewer/book/ProductMonitor.h"
#include "Viewer/item/ActionDelegate.h"
#include "Viewer/screen/ActionLog.h"
#include "platform/android/PMAudioManager.h"
#include "platform/android/PlatformSpecifics.h"
#include "utility/Clock.h"
#include "utility/Log.h"
#include "utility/ScopedValue.h"

namespace pagemoor {

using kiv::util::Clock;
using kiv::util::ScopedValue;

namespace {

/// If an action has a next action, it ends this many seconds after the start of the next action. Otherwise a
/// quick second tap could start the first action again.
constexpr float chainOverlapTime = 0.5f;
/// The minimum duration in seconds of an action that has "Simultaneous Actions", unless the action removes
/// its item.
constexpr float minSimultaneousTime = 0.3f;
/// The maximum number of runs of the same action at the same time. By mistake, a book can contain an action
/// that starts itself again before it has ended. Without this limit, the page would become slower and slower.
constexpr std::size_t maxRuns = 100;

/// Returns false if the engine action has ended, or if its node was deleted.
bool isStillRunning(const engine::Action* run) { return run && run->isScheduled(); }

/// The action whose effect is being executed at the moment, or null. Actions that start during this execution
/// count as started by this action.
Action* currentAction = nullptr;

void playSound(const DTOAction& action, const Action* player) {
    PMAudioManager::sharedInstance().effects.play(action.getSoundEffect(), action.getSoundVolume(),
                                                  action.getSoundLoop(),
                                                  action.getIsWhileTouched() ? player : nullptr);
}

void forceRunById(const Page& page, const std::string& id, const std::string& copyName) {
    if (Ptr<Action> action = page.findAction(id, copyName)) action->forceRunAction();
}

} // namespace

Action::Action(PageItem& owner, Ptr<DTOAction> record)
    : record(record), page(owner.getPage()), target(&owner), itemCopyName(owner.getItemCopyName()),
      actionId(record->getId().empty() ? "" : getIdInCopy(record->getId(), itemCopyName)) {
    if (!actionId.empty()) page.actionsById.putIfAbsent(actionId, this);
    PlatformSpecifics::loadSoundEffect(record->getSoundEffect());
}

// --- Ids

void Action::registerUnderId() {
    if (!actionId.empty()) page.actionsById.put(actionId, this);
}

void Action::runActionById(const std::string& id) {
    if (auto* item = getTarget())
        latestRun.hasStartedOtherAction |= item->getActionDelegate().start(findAction(id));
}

void Action::forceRunActionById(const std::string& id) {
    if (!target) return; // the item may have been deleted while the action waited for a server
    latestRun.hasStartedOtherAction = true;
    const ScopedValue at(currentAction, this);
    forceRunById(page, id, itemCopyName);
}

// --- Running

bool Action::runAction(Force force) {
    if (ProductMonitor::Get().getIsConversion()) return true;
    auto item = target.lock();
    if (!item || item->isMarkedForDeletion()) return false;
    ErrorContext place(*record);
    // Some actions, such as "Update Text", change the item in `getBaseAction`. This change must happen even
    // if the item is busy.
    auto base = getBaseAction();
    if (base && force == Force::No && item->isRunningAction()) {
        ActionLog::addLine("refused, its item is busy:", actionId);
        if (currentAction)
            kiv::util::log::Log::WriteError(
                "This action does not start, because another action of the same item is still running. If "
                "both actions may run at the same time, set \"Is Force Action\" of the running action to 1");
        return false;
    }
    return base && run(std::move(base));
}

bool Action::forceRunAction() {
    if (ProductMonitor::Get().getIsConversion()) return true;
    ErrorContext place(*record);
    return target && run(getBaseAction());
}

bool Action::run(Ptr<engine::Action> baseAction) {
    if (hasTooManyRuns()) {
        ActionLog::addLine("refused, it runs too often:", actionId);
        return false;
    }
    const auto previousRun = std::exchange(latestEngineActions, {});
    stopAction();
    auto item = target.lock();
    if (!baseAction || !item) return false;
    ActionLog::addLine("ran", actionId);
    latestRun = {.startedBy = currentAction,
                 .approvedByAdult =
                     (currentAction && currentAction->isApprovedByAdult()) || item->isApprovedByAdult(),
                 .failed = latestRun.failed};
    hasDuration = baseAction->getDuration() > 0;
    auto combinedAction = combineWithSoundAndTiming(std::move(baseAction));
    if (runsOnDrawnNodes()) latestEngineActions = item->runBaseAction(combinedAction, isFade());
    // If the engine action was not started on the nodes that draw the item, start it on the item itself.
    // Otherwise the action would never end, and its next action would never start.
    if (latestEngineActions.empty()) latestEngineActions = {getNode(*item).runAction(combinedAction)};
    if (!previousRun.empty()) combinedAction->inheritMovementStart(*previousRun.front());
    if (!latestEngineActions.empty()) unfinishedEngineActions.emplace_back(latestEngineActions.front());
    return true;
}

engine::Node& Action::getNode(PageItem& item) const {
    // An action with "Start On Enter" must not change the page while the game is paused.
    const bool runsOnPage = changesPage() && item.isPaused() && !startsOnEnter();
    return runsOnPage ? static_cast<engine::Node&>(page) : item;
}

bool Action::hasTooManyRuns() {
    std::erase_if(unfinishedEngineActions, [](const auto& run) { return !isStillRunning(run.get()); });
    return unfinishedEngineActions.size() >= maxRuns;
}

void Action::onCollisionContinues(bool mayBeBounce) {
    repeatDuringCollision(mayBeBounce, [this] {
        auto item = target.lock();
        if (!item || !isEffectDone() || !repeatsEffectDuringCollision()) return;
        auto work = getBaseAction();
        work->start(*item);
        work->step(*item, 0);
    });
}

void Action::repeatDuringCollision(bool mayBeBounce, std::function<void()> repeat) {
    if (!mayBeBounce || !target) return repeat();
    getTarget()->runAction(engine::createCallAction([self = WeakPtr<Action>(this), repeat] {
        if (auto action = self.lock()) repeat();
    }));
}

void Action::stopAction() {
    latestEngineActions.clear();
    latestRun.wasStopped = false;
}

bool Action::isTaskOfLastRun(const engine::Task& task) const {
    return std::ranges::find(latestEngineActions, &task, &Ptr<engine::Action>::get) !=
           latestEngineActions.end();
}

bool Action::isTaskOfCurrentAction(const engine::Task& task) {
    return &task == engine::Scheduler::shared().getCurrentTask() ||
           (currentAction && currentAction->isTaskOfLastRun(task));
}

bool Action::isTaskOfEndlessAnimation(const engine::Task& task) const {
    if (!isTaskOfLastRun(task)) return false;
    std::unordered_set<const Action*> visited;
    const Action* next = this;
    while (next && next->record->isInstanceOf<DTOActionAnimation>() && visited.insert(next).second)
        next = next->findAction(next->record->getNextActionInSequence());
    return next && visited.contains(next);
}

void Action::onExit() {
    stopAction();
    page.actionsById.erase(actionId, this);
}

void Action::setSpeed(float speed) {
    for (const auto& action : latestEngineActions)
        if (auto* adjustable = dynamic_cast<engine::SpeedAction*>(action.get())) adjustable->setSpeed(speed);
}

void Action::setTouched(bool touched) {
    // Stop the sound even if the action itself was already stopped during the touch.
    if (!touched)
        latestRun.loopingSoundStopped =
            PMAudioManager::sharedInstance().effects.releaseLoopedSound(record->getSoundEffect(), this);
    if (isThisActionDone()) return;
    // A new touch starts the sound again, even if the sound of the previous touch has not ended.
    if (touched) nextSoundTime = 0;
    if (touched && std::exchange(latestRun.loopingSoundStopped, false)) playSound(*record, this);
    setSpeed(touched ? 1 : 0);
    if (touched)
        resumeAction();
    else
        pauseAction();
}

bool Action::isThisActionDone() const {
    return std::ranges::none_of(latestEngineActions,
                                [](const auto& action) { return isStillRunning(action.get()); });
}

bool Action::isChainOfActionsDone() const {
    std::unordered_set<const Action*> visited;
    // `currentAction` and the actions that have started it count as ended. Otherwise `currentAction` could
    // not start another action of the same item, because this item would still be busy.
    for (const Action* led = currentAction; led && visited.insert(led).second;)
        led = led->latestRun.startedBy.get();
    return isChainDone(visited);
}

/// Each action is checked only once, because the last action of a chain may start the first action again.
bool Action::isChainDone(std::unordered_set<const Action*>& visited) const {
    if (visited.contains(this)) return true;
    if (!isThisActionDone()) return false;
    const auto& together = record->getSimultaneousActions();
    const auto& nextId = record->getNextActionInSequence();
    if (together.empty() && nextId.empty()) return true;
    visited.insert(this);
    for (const auto& id : together)
        if (auto* other = findAction(id); other && !other->isChainDone(visited)) return false;
    auto* next = findAction(nextId);
    return !next || next->isChainDone(visited);
}

// --- Combining an engine action with the sound, the delay, the repetitions and the next actions

Ptr<engine::Action> Action::combineWithSoundAndTiming(Ptr<engine::Action> baseAction) {
    if (Point offset{float(record->getImageOffsetX()), float(record->getImageOffsetY())}; offset != Point()) {
        const Point usual = runsOnDrawnNodes() ? getTarget()->getImagePosition() : Point();
        baseAction = engine::sequence({engine::placeAt(offset), baseAction, engine::placeAt(usual)});
    }
    constexpr int firstEase = 1, lastEase = int(engine::Ease::BackInOut) + 1;
    if (int type = record->getEaseType(); type >= firstEase && type <= lastEase)
        baseAction = engine::ease(baseAction, engine::Ease(type - 1), record->getEaseRate());
    if (!record->getSoundEffect().empty()) baseAction = combineWithSound(baseAction);
    if (record->getDelayToRun() > 0)
        baseAction = engine::sequence({engine::delay(record->getDelayToRun()), baseAction});
    if (record->getPlayCount() >= 2)
        baseAction = engine::repeat(baseAction, unsigned(record->getPlayCount()));
    if (record->getRepeatForever()) baseAction = engine::repeatForever(baseAction);
    // Speed 0 pauses the action until a finger touches the item.
    if (isWhileTouched()) baseAction = make<engine::SpeedAction>(engine::repeatForever(baseAction), 0.0f);
    if (!record->getSimultaneousActions().empty()) baseAction = combineWithSimultaneousActions(baseAction);
    if (!record->getNextActionInSequence().empty()) baseAction = combineWithNextAction(baseAction);
    return baseAction;
}

/// Returns an engine action that calls `work`. If several nodes draw the item, each node runs a copy of this
/// engine action, but only one of these copies calls `work`.
Ptr<engine::Action> Action::createSingleCall(std::function<void()> work) {
    return engine::callWithNode([self = WeakPtr<Action>(this), record = record, work = std::move(work),
                                 first = std::make_shared<WeakPtr<engine::Node>>()](engine::Node& node) {
        if (!*first) *first = &node;
        if (*first != &node) return;
        const ErrorContext place(*record);
        const Ptr<Action> action = self.lock();
        const ScopedValue at(currentAction, action.get());
        work();
    });
}

Ptr<engine::Action> Action::combineWithSound(Ptr<engine::Action> baseAction) {
    const auto& next = record->getActionWhenSoundFinished();
    const bool isRepeatedInEveryFrame = (record->getRepeatForever() || isWhileTouched()) &&
                                        !record->getSoundLoop() && next.empty() &&
                                        baseAction->getDuration() <= 0 && record->getDelayToRun() <= 0;
    auto play = createSingleCall([self = WeakPtr<Action>(this), record = record, isRepeatedInEveryFrame] {
        if (Ptr<Action> action = self.lock())
            action->startSound(isRepeatedInEveryFrame);
        else
            playSound(*record, nullptr);
    });
    EngineActions together = {std::move(baseAction), std::move(play)};
    if (!next.empty()) {
        together.push_back(engine::sequence({engine::delay(getSoundDuration()),
                                             createSingleCall([&page = page, next, copyName = itemCopyName] {
                                                 forceRunById(page, next, copyName);
                                             })}));
    }
    return engine::runTogether(std::move(together));
}

/// Returns the duration of the "Sound Effect" in seconds, or 0 if the duration is unknown.
float Action::getSoundDuration() {
    if (soundDuration < 0)
        soundDuration =
            PMAudioManager::sharedInstance().effects.getAudioFileDurationInSeconds(record->getSoundEffect());
    return std::max(0.0f, soundDuration);
}

void Action::startSound(bool isRepeatedInEveryFrame) {
    const std::int64_t now = Clock::microseconds();
    if (now < nextSoundTime) return;
    constexpr float shortestFrame = 0.01f;
    const float minInterval = std::max(shortestFrame, isRepeatedInEveryFrame ? getSoundDuration() : 0);
    nextSoundTime = now + std::int64_t(minInterval * 1e6f);
    playSound(*record, this);
    if (changesPage()) page.getBook().pageChangeSound = record->getSoundEffect();
}

Ptr<engine::Action> Action::combineWithSimultaneousActions(Ptr<engine::Action> baseAction) {
    EngineActions together = {engine::delay(removesItem() ? 0 : minSimultaneousTime), std::move(baseAction)};
    for (const auto& id : record->getSimultaneousActions())
        if (WeakPtr<Action> other = findAction(id))
            together.push_back(createSingleCall([other] {
                if (auto action = other.lock()) action->runAction(Force::Yes);
            }));
    return engine::runTogether(std::move(together));
}

Ptr<engine::Action> Action::combineWithNextAction(Ptr<engine::Action> baseAction) {
    // The callback must not use `this`, because this action may be deleted before its effect ends. The
    // callback can use the page, which exists as long as the effect runs.
    auto runNext = createSingleCall([&page = page, next = record->getNextActionInSequence(),
                                     copyName = itemCopyName, failed = latestRun.failed] {
        if (!*failed) forceRunById(page, next, copyName);
    });
    return engine::sequence(
        {std::move(baseAction), engine::runTogether({engine::delay(chainOverlapTime), runNext})});
}

Ptr<engine::Action> Action::createCallWithTarget(std::function<void(PageItem&)> work,
                                                 std::optional<engine::NodeProperty> property) {
    // Each run has its own `failed` flag, because a newer run may begin before `work` is called.
    latestRun.failed = std::make_shared<bool>(false);
    auto call = [self = WeakPtr<Action>(this), work = std::move(work), failed = latestRun.failed] {
        auto action = self.lock();
        auto item = action ? action->target.lock() : nullptr;
        if (!item) return;
        action->latestRun.failed = failed;
        const bool isRepeated = action->record->getRepeatForever() || action->record->getPlayCount() > 1 ||
                                action->isWhileTouched();
        action->latestRun.hasExecutedEffect = !isRepeated;
        const ErrorContext place(*action->record);
        const ScopedValue at(currentAction, action.get());
        work(*item);
    };
    return property ? engine::callIfControlsProperty(*property, call) : engine::createCallAction(call);
}

void Action::reportUnsuitableTarget(const PageItem& target) const {
    using kiv::util::log::quoted;
    const std::string action = quoted(record->getType()), item = quoted(target.getDTO()->getType());
    auto made = getItemTypeFor(record->getClass());
    // An item of the right class is only unsuitable if it is a video window without a video.
    if (made == target.getDTO()->getType())
        kiv::util::log::Log::WriteError(action + " has no effect, because this " + item +
                                        " has no \"Video To Load\"");
    else if (!made.empty())
        kiv::util::log::Log::WriteError(action + " has no effect on a " + item + ". Use the action on a " +
                                        quoted(made) + " instead");
    else
        kiv::util::log::Log::WriteError(action + " has no effect on a " + item);
}

} // namespace pagemoor
