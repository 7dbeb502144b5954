#include "engine/scene/Scheduler.h"

namespace engine {

Scheduler& Scheduler::shared() {
    // Never destroyed: nodes that live to the end of the program still say goodbye.
    static Scheduler& scheduler = *new Scheduler;
    return scheduler;
}

void Scheduler::add(Node& node, Task::Stage stage, Ptr<Task> task) {
    if (task->node) drop(*task);
    task->node = &node;
    task->stage = stage;
    task->waiting = true;
    task->tookOver = task->counts = 0;
    task->cause = cause;
    task->swing = {};
    task->previous = nullptr;
    task->next = node.tasks;
    if (node.tasks) node.tasks->previous = task.get();
    node.tasks = task.get();

    auto& tasks = laneOf(stage).tasks;
    task->slot = std::uint32_t(tasks.size());
    tasks.push_back(std::move(task));
}

Ptr<Task> Scheduler::take(Task& task) {
    (task.previous ? task.previous->next : task.node->tasks) = task.next;
    if (task.next) task.next->previous = task.previous;
    task.node = nullptr;
    Lane& lane = laneOf(task.stage);
    ++lane.gaps;
    return std::move(lane.tasks[task.slot]);
}

void Scheduler::drop(Task& task) {
    if (task.node) take(task);
}

void Scheduler::dropAll(Node& node) {
    // The tasks are released together at the end because one of them may hold the last reference to the node.
    std::vector<Ptr<Task>> dropped;
    while (node.tasks) dropped.push_back(take(*node.tasks));
}

void Scheduler::dropAll(Node& node, Task::Stage stage, const std::function<bool(const Task&)>& isSpared) {
    std::vector<Ptr<Task>> dropped;
    for (Task* task = node.tasks; task;) {
        Task* next = task->next;
        if (task->stage == stage && !(isSpared && isSpared(*task))) dropped.push_back(take(*task));
        task = next;
    }
}

void Scheduler::step(float dt) {
    std::array<std::size_t, 3> counts;
    for (std::size_t i = 0; i < lanes.size(); ++i) counts[i] = lanes[i].tasks.size();

    for (std::size_t i = 0; i < lanes.size(); ++i) {
        auto& tasks = lanes[i].tasks;
        for (std::size_t slot = 0; slot < counts[i]; ++slot) {
            if (!tasks[slot]) continue;
            if (const Node& owner = *tasks[slot]->node; !owner.running || owner.paused) continue;

            Ptr<Task> task = tasks[slot];
            Ptr<Node> node = task->node;
            const kiv::util::Meanwhile now(stepping, task.get());
            // Per-frame updates have no cause of their own, so everything that they start begins in this
            // frame.
            const auto since = goOnSince(task->stage == Task::Stage::Update ? cause : task->cause);
            if (std::exchange(task->waiting, false)) task->start(*node);
            const bool ended = task->step(*node, dt) >= 0;
            // The task may have removed itself, and may even have been added again.
            if (ended && tasks[slot] == task) drop(*task);
        }
    }
    for (Lane& lane : lanes) lane.closeGaps();
    ++cause;
}

// --- Conflicts between actions that change the same node

static std::uint8_t bitOf(Aspect aspect) { return std::uint8_t(1u << unsigned(aspect)); }

bool Scheduler::counts(Node& node, Aspect aspect) {
    if (!stepping) return true;
    const std::uint8_t bit = bitOf(aspect);
    if (!(stepping->tookOver & bit)) {
        // Image animations do not take over from each other. When the newer one ends, the older one is
        // visible again.
        if (aspect != Aspect::Picture) takeOver(node, aspect);
        stepping->tookOver |= bit;
        stepping->counts |= bit;
        if (aspect == Aspect::Place) node.placedSince = std::max(node.placedSince, cause);
    }
    return stepping->counts & bit;
}

void Scheduler::takeOver(Node& node, Aspect aspect) {
    for (Task* task = node.tasks; task; task = task->next) task->counts &= std::uint8_t(~bitOf(aspect));
}

void Scheduler::beginRound(const Node& node) {
    if (!stepping) return;
    std::uint8_t held = bitOf(Aspect::Picture); // a new image stays
    for (const Task* task = node.tasks; task; task = task->next) held |= task->counts;
    stepping->tookOver &= held;
}

void Scheduler::setSwing(Amount swing) {
    if (stepping) stepping->swing = swing;
}

Amount Scheduler::getSwing(const Node& node) {
    Amount all;
    for (const Task* task = node.tasks; task; task = task->next) all += task->swing;
    return all;
}

void Scheduler::Lane::closeGaps() {
    if (gaps * 2 <= tasks.size()) return;
    std::erase(tasks, nullptr);
    for (std::uint32_t slot = 0; slot < tasks.size(); ++slot) tasks[slot]->slot = slot;
    gaps = 0;
}

} // namespace engine
