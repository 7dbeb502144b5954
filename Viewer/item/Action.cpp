#include "Viewer/item/Action.h"

#include "DTO/book/BookPlace.h"
#include "DTO/kinds/accepted.h"
#include "Viewer/book/Page.h"
#include "Viewer/book/ProductMonitor.h"
#include "Viewer/item/ActionDelegate.h"
#include "Viewer/screen/Diary.h"
#include "platform/android/PMAudioManager.h"
#include "platform/android/PlatformSpecifics.h"
#include "utility/Log.h"
#include "utility/Meanwhile.h"

namespace pagemoor {

using kiv::util::Meanwhile;

namespace {

/// The time in seconds for which an action still counts as running after its next action has started.
/// Otherwise a tap between the two actions could start the first action again.
constexpr float chainOverlap = 0.5f;
/// The minimum time in seconds between an action with "Simultaneous Actions" and its next action.
constexpr float simultaneousTime = 0.3f;
/// The maximum number of runs of an action at the same time. By mistake, a book can contain an action that
/// starts itself again before it has ended. Without this limit, the page would become slower and slower.
constexpr std::size_t mostRuns = 100;

/// Returns false if the engine action has ended, or if its node was deleted.
bool isUnderWay(const engine::Action* run) { return run && run->isScheduled(); }

/// The action whose effect is being executed, or null. It counts as the cause of all actions that start
/// meanwhile.
Action* atWork = nullptr;

void playSound(const DTOAction& action, const Action* player) {
    PMAudioManager::sharedInstance().effects.play(action.getSoundEffect(), action.getSoundVolume(),
                                                  action.getSoundLoop(),
                                                  action.getIsWhileTouched() ? player : nullptr);
}

void forceRun(const Page& page, const std::string& id, const std::string& copy) {
    if (Ptr<Action> action = page.findAction(id, copy)) action->forceRunAction();
}

} // namespace

Action::Action(PageItem& owner, Ptr<DTOAction> dto)
    : description(std::move(dto)), page(owner.getPage()), target(&owner), copy(owner.getUDID()),
      actionId(description->getId().empty() ? "" : idInCopy(description->getId(), copy)) {
    if (!actionId.empty()) page.actionIds.putIfFree(actionId, this);
    PlatformSpecifics::loadSoundEffect(description->getSoundEffect());
}

// --- Ids

void Action::registerAction() {
    if (!actionId.empty()) page.actionIds.put(actionId, this);
}

void Action::runOther(const std::string& id) {
    if (auto* item = getTarget()) last.hasStartedOther |= item->getActionDelegate().start(findAction(id));
}

void Action::forceRunOther(const std::string& id) {
    if (!target) return; // the response of the store may arrive after the item was deleted
    last.hasStartedOther = true;
    const Meanwhile at(atWork, this);
    forceRun(page, id, copy);
}

// --- Running

bool Action::runAction(Force force) {
    if (ProductMonitor::Get().getIsConversion()) return true;
    auto item = target.lock();
    if (!item || item->isMarkedForDeletion()) return false;
    BookPlace place(*description);
    // Some actions already change the item in `getBaseAction`. They must do this even if the item is busy.
    auto base = getBaseAction();
    if (base && force == Force::No && item->isRunningAction()) {
        Diary::note("refused, its item is busy:", actionId);
        if (atWork)
            kiv::util::log::Log::WriteError(
                "It is left out: its item is busy with an action that has \"Is Force Action\" 0");
        return false;
    }
    return base && run(std::move(base));
}

bool Action::forceRunAction() {
    if (ProductMonitor::Get().getIsConversion()) return true;
    BookPlace place(*description);
    return target && run(getBaseAction());
}

bool Action::run(Ptr<engine::Action> base) {
    if (isPilingUp()) {
        Diary::note("refused, it runs too often:", actionId);
        return false;
    }
    stopAction();
    auto item = target.lock();
    if (!base || !item) return false;
    Diary::note("ran", actionId);
    last = {.cause = atWork,
            .behindGate = (atWork && atWork->isBehindGate()) || item->isBehindGate(),
            .failed = last.failed};
    takesTime = base->getDuration() > 0;
    auto wrapped = wrap(std::move(base));
    if (runsOnLooks()) running = item->runBaseAction(wrapped, isFade());
    // If no node draws the item, run the engine action on the item itself. Otherwise the next action would
    // never start.
    if (running.empty()) running = {getNode(*item).runAction(wrapped)};
    if (!running.empty()) runs.emplace_back(running.front());
    return true;
}

bool Action::isPilingUp() {
    std::erase_if(runs, [](const auto& run) { return !isUnderWay(run.get()); });
    return runs.size() >= mostRuns;
}

void Action::collisionGoesOn() {
    auto item = target.lock();
    if (!item || !isThisActionDone() || !worksInCollision()) return;
    auto work = getBaseAction();
    work->start(*item);
    work->step(*item, 0);
}

void Action::stopAction() {
    running.clear();
    last.wasStopped = false;
}

bool Action::isAtWork(const engine::Task& task) {
    return &task == engine::Scheduler::shared().getStepping() ||
           (atWork &&
            std::ranges::find(atWork->running, &task, &Ptr<engine::Action>::get) != atWork->running.end());
}

void Action::onExit() {
    stopAction();
    page.actionIds.erase(actionId, this);
}

void Action::setSpeed(float speed) {
    for (const auto& action : running)
        if (auto* adjustable = dynamic_cast<engine::Speed*>(action.get())) adjustable->setSpeed(speed);
}

void Action::setTouched(bool touched) {
    // Stop the sound even if the action was stopped during the touch.
    if (!touched)
        last.hushed = PMAudioManager::sharedInstance().effects.letGo(description->getSoundEffect(), this);
    if (isThisActionDone()) return;
    if (touched && std::exchange(last.hushed, false)) playSound(*description, this);
    setSpeed(touched ? 1 : 0);
    touched ? resumeAction() : pauseAction();
}

bool Action::isThisActionDone() const {
    return std::ranges::none_of(running, [](const auto& action) { return isUnderWay(action.get()); });
}

bool Action::isChainOfActionsDone() const {
    std::unordered_set<const Action*> asked;
    // The actions that have led to the current action count as ended, because the current action must not
    // wait for them.
    for (const Action* led = atWork; led && asked.insert(led).second;) led = led->last.cause.get();
    return isChainDone(asked);
}

/// Checks each action only once, because the last action of a chain may start the first one again.
bool Action::isChainDone(std::unordered_set<const Action*>& asked) const {
    if (asked.contains(this)) return true;
    if (!isThisActionDone()) return false;
    const auto& together = description->getSimultaneousActions();
    const auto& nextId = description->getNextActionInSequence();
    if (together.empty() && nextId.empty()) return true;
    asked.insert(this);
    for (const auto& id : together)
        if (auto* other = findAction(id); other && !other->isChainDone(asked)) return false;
    auto* next = findAction(nextId);
    return !next || next->isChainDone(asked);
}

// --- The parts that are added to an engine action, from the inside to the outside

Ptr<engine::Action> Action::wrap(Ptr<engine::Action> action) {
    const auto& dto = *description;
    if (Point offset{float(dto.getImageOffsetX()), float(dto.getImageOffsetY())}; offset != Point())
        action = engine::sequence({engine::place(offset), action, engine::place({0, 0})});
    constexpr int firstEase = 1, lastEase = int(engine::Ease::BackInOut) + 1;
    if (int type = dto.getEaseType(); type >= firstEase && type <= lastEase)
        action = engine::ease(action, engine::Ease(type - 1), dto.getEaseRate());
    if (!dto.getSoundEffect().empty()) action = withSound(action);
    if (dto.getDelayToRun() > 0) action = engine::sequence({engine::delay(dto.getDelayToRun()), action});
    if (dto.getPlayCount() >= 2) action = engine::repeat(action, unsigned(dto.getPlayCount()));
    if (dto.getRepeatForever()) action = engine::repeatForever(action);
    // Speed 0 pauses the action until a finger touches the item.
    if (isWhileTouched()) action = make<engine::Speed>(engine::repeatForever(action), 0.0f);
    if (!dto.getSimultaneousActions().empty()) action = withSimultaneousActions(action);
    if (!dto.getNextActionInSequence().empty()) action = withNextAction(action);
    return action;
}

/// Returns an engine action that calls `work` once. If several nodes draw the item, each of them runs a copy
/// of the engine action. Only the first copy calls `work`.
Ptr<engine::Action> Action::callOnce(std::function<void()> work) {
    return engine::callWithNode([self = WeakPtr<Action>(this), description = description,
                                 work = std::move(work),
                                 first = std::make_shared<WeakPtr<engine::Node>>()](engine::Node& node) {
        if (!*first) *first = &node;
        if (*first != &node) return;
        const BookPlace place(*description);
        const Ptr<Action> action = self.lock();
        const Meanwhile at(atWork, action.get());
        work();
    });
}

Ptr<engine::Action> Action::withSound(Ptr<engine::Action> base) {
    const auto& sound = description->getSoundEffect();
    auto play = callOnce(
        [self = WeakPtr<Action>(this), description = description] { playSound(*description, self.get()); });
    EngineActions together = {std::move(base), std::move(play)};
    if (const auto& next = description->getActionWhenSoundFinished(); !next.empty()) {
        if (soundLength < 0)
            soundLength = PMAudioManager::sharedInstance().effects.getAudioFileDurationInSeconds(sound);
        together.push_back(
            engine::sequence({engine::delay(std::max(0.0f, soundLength)),
                              callOnce([&page = page, next, copy = copy] { forceRun(page, next, copy); })}));
    }
    return engine::spawn(std::move(together));
}

Ptr<engine::Action> Action::withSimultaneousActions(Ptr<engine::Action> base) {
    EngineActions together = {engine::delay(endsPage() ? 0 : simultaneousTime), std::move(base)};
    for (const auto& id : description->getSimultaneousActions())
        if (WeakPtr<Action> other = findAction(id))
            together.push_back(callOnce([other] {
                if (auto action = other.lock()) action->runAction(Force::Yes);
            }));
    return engine::spawn(std::move(together));
}

Ptr<engine::Action> Action::withNextAction(Ptr<engine::Action> base) {
    // Do not use `this` in the callback, because this action may be deleted before its effect ends. The page
    // exists as long as the target.
    auto runNext = callOnce(
        [&page = page, next = description->getNextActionInSequence(), copy = copy, failed = last.failed] {
            if (!*failed) forceRun(page, next, copy);
        });
    return engine::sequence({std::move(base), engine::spawn({engine::delay(chainOverlap), runNext})});
}

Ptr<engine::Action> Action::callBack(std::function<void(PageItem&)> work,
                                     std::optional<engine::Aspect> aspect) {
    // Each run has its own flag, because a newer run may begin before `work` is called.
    last.failed = std::make_shared<bool>(false);
    auto call = [self = WeakPtr<Action>(this), work = std::move(work), failed = last.failed] {
        auto action = self.lock();
        auto item = action ? action->target.lock() : nullptr;
        if (!item) return;
        action->last.failed = failed;
        const BookPlace place(*action->description);
        const Meanwhile at(atWork, action.get());
        work(*item);
    };
    return aspect ? engine::callIfItCounts(*aspect, call) : engine::call(call);
}

void Action::complainOfTarget(const PageItem& target) const {
    using kiv::util::log::quoted;
    const std::string action = quoted(description->getType()), item = quoted(target.getDTO()->getType());
    auto made = itemFor(description->getClass());
    if (made == target.getDTO()->getType())
        kiv::util::log::Log::WriteError(action + " finds nothing to act on in the " + item);
    else if (!made.empty())
        kiv::util::log::Log::WriteError(action + " is for a " + quoted(made) + ", and not for a " + item);
    else
        kiv::util::log::Log::WriteError(action + " is nothing that a " + item + " can do");
}

} // namespace pagemoor
