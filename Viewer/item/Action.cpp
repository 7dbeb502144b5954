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

/// An action still counts as under way this long after the next one started, so that a tap between the two
/// does not start it again.
constexpr float chainOverlap = 0.5f;
/// What starts together stays together at least this long.
constexpr float simultaneousTime = 0.3f;
/// Chains can start an action again and again while it runs. More runs of one than this are a mistake in the
/// book, and would slow the page down more with every round.
constexpr std::size_t mostRuns = 100;

/// The engine lets go of what has ended, and of all that ran on a node that is gone.
bool isUnderWay(const engine::Action* run) { return run && run->isScheduled(); }

/// Whose work is being done just now. What runs in the course of it was set off by that action.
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
    if (!target) return; // an answer may come after the page is gone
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
    // Some kinds do their work as the engine action is made, also when it then has to wait its turn.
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
    // What follows must not wait for a picture that is missing, or for the words of an empty text.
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
    // Also of what was stopped under the finger.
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
    // What led to the next step does not keep it waiting.
    for (const Action* led = atWork; led && asked.insert(led).second;) led = led->last.cause.get();
    return isChainDone(asked);
}

/// Chains may lead back to where they began, so each action is asked once.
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

// --- What is put around an engine action, from the inside out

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
    // Stands still until a finger holds the item.
    if (isWhileTouched()) action = make<engine::Speed>(engine::repeatForever(action), 0.0f);
    if (!dto.getSimultaneousActions().empty()) action = withSimultaneousActions(action);
    if (!dto.getNextActionInSequence().empty()) action = withNextAction(action);
    return action;
}

/// An action on the look of an item runs as a copy on each of its pictures. What it sets off happens once,
/// with the first of them.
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
    // This action may be gone by then, but not the page that the target stands on.
    auto runNext = callOnce(
        [&page = page, next = description->getNextActionInSequence(), copy = copy, failed = last.failed] {
            if (!*failed) forceRun(page, next, copy);
        });
    return engine::sequence({std::move(base), engine::spawn({engine::delay(chainOverlap), runNext})});
}

Ptr<engine::Action> Action::callBack(std::function<void(PageItem&)> work,
                                     std::optional<engine::Aspect> aspect) {
    // Each run has its own, and a newer one may begin before the work is done.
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
