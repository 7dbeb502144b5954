/*
 * Turns an action's description into an engine action and runs it on the target. Each run takes a
 * fresh base from the kind, forgets the handles of the run before, wraps the base and keeps what
 * the item returns in `running`, from which the questions about being done are answered. Other
 * actions are reached through their ids in the registry, so chains need no pointers to each other.
 */
#include "Viewer/pm/book/page/item/action/Action.h"

#include "Viewer/pm/book/ProductMonitor.h"
#include "Viewer/pm/book/page/IdManager.h"
#include "platform/android/PMAudioManager.h"
#include "platform/android/PlatformSpecifics.h"

namespace pagemoor {

namespace {

/// An action still counts as under way this long after the next one started, so that a tap between the two
/// does not start it again.
constexpr float chainOverlap = 0.5f;
/// What starts together stays together at least this long.
constexpr float simultaneousTime = 0.3f;

/// Whether an id belongs to an area that a page shows in several copies, each with ids of its own.
bool actionInsideUDIDArea(const std::string& id) {
    auto book = ProductMonitor::Get().getBook();
    auto* found = book ? book->find(id) : nullptr;
    // The search begins at the parent: the area's own flag does not put the area inside itself.
    for (auto* above = found ? found->getParentDTO() : nullptr; above; above = above->getParentDTO())
        if (above->is<DTOPageItem>() && static_cast<DTOPageItem*>(above)->getUseUDID()) return true;
    return false;
}

} // namespace

Action::Action(PageItem& owner, Ptr<DTOAction> description)
    : owner(&owner), target(&owner), dto(std::move(description)), actionId(dto->getId()),
      nextActionInSequence(dto->getNextActionInSequence()),
      nextActionForNextTouch(dto->getNextActionForNextTouch()),
      simultaneousActions(dto->getSimultaneousActions()) {
    if (const auto& udid = owner.getUDID(); !udid.empty()) {
        // In a copy with the UDID 3, the action a7 becomes a7_3. Its own id takes the suffix in
        // any case, while the ids it refers to take it only inside a repeated area, so a copy
        // finds its own neighbours and can still call an action that exists once.
        if (!actionId.empty()) actionId += "_" + udid;
        nextActionInSequence = initIdTemplateIfNecessary(nextActionInSequence, udid);
        nextActionForNextTouch = initIdTemplateIfNecessary(nextActionForNextTouch, udid);
        for (auto& id : simultaneousActions) id = initIdTemplateIfNecessary(id, udid);
    }
    if (!actionId.empty()) IdManager<Action>::instance().putIfFree(actionId, this);
    PlatformSpecifics::loadSoundEffect(dto->getSoundEffect());
}

Action::~Action() = default;

std::string Action::initIdTemplateIfNecessary(const std::string& id, const std::string& udid) {
    return !id.empty() && !udid.empty() && actionInsideUDIDArea(id) ? id + "_" + udid : id;
}

void Action::registerAction() {
    if (!actionId.empty()) IdManager<Action>::instance().put(actionId, this);
}

// --- Running

bool Action::runAction(Force force) {
    if (!target || target.get()->isMarkedForDeletion()) return false;
    // Some kinds do their work as the engine action is made, also when it then has to wait its turn.
    auto base = getBaseAction();
    return base && (force == Force::Yes || !target.get()->isRunningAction()) && run(std::move(base));
}

bool Action::forceRunAction() { return target && run(getBaseAction()); }

// Handles of the last run are dropped first, even if there turns out to be nothing new to run. The
// lock keeps the item alive while the action is handed over, and the call qualified with
// `PageItem::` goes past a kind's override to the node itself.
bool Action::run(Ptr<engine::Action> base) {
    stopAction();
    auto item = target.lock();
    if (!base || !item) return false;
    auto wrapped = wrap(std::move(base));
    running = runThroughItem ? item->runBaseAction(wrapped) : item->PageItem::runBaseAction(wrapped);
    return true;
}

void Action::stopAction() { running.clear(); }

void Action::onExit() {
    stopAction();
    if (!actionId.empty()) IdManager<Action>::instance().erase(actionId);
}

void Action::setSpeed(float speed) {
    for (const auto& action : running)
        if (auto* adjustable = dynamic_cast<engine::Speed*>(action.get())) adjustable->setSpeed(speed);
}

// An empty list counts as done, so an action that never ran, or was stopped, does not hold up a
// chain.
bool Action::isThisActionDone() const {
    return std::ranges::all_of(running, [](const auto& action) { return action->isDone(); });
}

bool Action::isChainOfActionsDone() const {
    std::set<const Action*> asked;
    return isChainDone(asked);
}

/// Chains may lead back to where they began, so each action is asked once.
bool Action::isChainDone(std::set<const Action*>& asked) const {
    // An action met before answers true, which leaves the verdict to the others: in a circle of
    // two, the second asks the first again and the walk ends.
    if (!asked.insert(this).second) return true;
    if (!isThisActionDone()) return false;
    for (const auto& id : simultaneousActions)
        if (auto* other = findAction(id); other && !other->isChainDone(asked)) return false;
    auto* next = findAction(nextActionInSequence);
    return !next || next->isChainDone(asked);
}

// --- What is put around an engine action, from the inside out

Ptr<engine::Action> Action::wrap(Ptr<engine::Action> action) {
    // The order of the layers decides what is repeated. Offset, ease, sound and delay lie inside
    // the repetition, so a delay of 1 second with a play count of 3 waits before each of the three
    // plays.
    if (Point offset{float(dto->getImageOffsetX()), float(dto->getImageOffsetY())}; offset != Point())
        action = engine::sequence({engine::place(offset), action, engine::place({0, 0})});
    constexpr int firstEase = 1, lastEase = int(engine::Ease::BackInOut) + 1;
    // Type 0 means no ease and type 1 picks the first `engine::Ease`, which is why the range ends
    // one past the last enum value. Types outside it leave the action as it is.
    if (int type = dto->getEaseType(); type >= firstEase && type <= lastEase)
        action = engine::ease(action, engine::Ease(type - 1), dto->getEaseRate());
    if (!dto->getSoundEffect().empty()) action = withSound(action);
    if (dto->getDelayToRun() > 0) action = engine::sequence({engine::delay(dto->getDelayToRun()), action});
    if (dto->getPlayCount() >= 2) action = engine::repeat(action, dto->getPlayCount());
    if (dto->getRepeatForever()) action = engine::repeatForever(action);
    // Stands still until a finger holds the item.
    if (isWhileTouched()) action = make<engine::Speed>(engine::repeatForever(action), 0.0f);
    // This lies outside delay and repetition: what runs along starts once, at the very beginning,
    // and what follows waits until all of this is over.
    if (!simultaneousActions.empty()) action = withSimultaneousActions(action);
    if (!nextActionInSequence.empty()) action = withNextAction(action);
    return action;
}

// The sound starts along with the base. Its follower waits in the same spawn for the length of the
// sound, so a repetition or the next action waits for that too. The calls hold copies, not this
// action, which may be gone by then.
Ptr<engine::Action> Action::withSound(Ptr<engine::Action> base) {
    EngineActions together = {base,
                              engine::call([sound = dto->getSoundEffect(), volume = dto->getSoundVolume(),
                                            loop = dto->getSoundLoop()] {
                                  PMAudioManager::sharedInstance().effects.play(sound, volume, loop);
                              })};
    if (const auto& next = dto->getActionWhenSoundFinished(); !next.empty()) {
        float length =
            PMAudioManager::sharedInstance().effects.getAudioFileDurationInSeconds(dto->getSoundEffect());
        together.push_back(engine::sequence({engine::delay(std::max(0.0f, length)), engine::call([next] {
                                                 if (auto* action = findAction(next))
                                                     action->forceRunAction();
                                             })}));
    }
    return engine::spawn(together);
}

// The others are looked up now but run later, each through its own `callBack`, so one that has
// gone in between is not touched.
Ptr<engine::Action> Action::withSimultaneousActions(Ptr<engine::Action> base) {
    EngineActions together = {engine::delay(simultaneousTime), base};
    for (const auto& id : simultaneousActions)
        if (auto* other = findAction(id))
            together.push_back(other->callBack([other] { other->runAction(Force::Yes); }));
    return engine::spawn(together);
}

Ptr<engine::Action> Action::withNextAction(Ptr<engine::Action> base) {
    // The id is looked up when the call comes due, so the chain follows whichever action is
    // registered then.
    auto runNext = engine::call([id = nextActionInSequence] {
        if (auto* next = findAction(id)) next->forceRunAction();
    });
    // After a base of 2 seconds the next action starts at 2, while this one lasts until 2.5.
    return engine::sequence({base, engine::spawn({engine::delay(chainOverlap), runNext})});
}

Ptr<engine::Action> Action::callBack(std::function<void()> work) {
    // The weak pointer does not keep the action alive while it waits; the lock does so while the
    // work runs, even if that work removes the item.
    return engine::call([self = WeakPtr<Action>(this), work = std::move(work)] {
        if (auto held = self.lock()) work();
    });
}

} // namespace pagemoor
