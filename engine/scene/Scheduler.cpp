#include "engine/scene/Scheduler.h"

namespace engine {

Scheduler& Scheduler::shared() {
    // Never destroyed, because nodes that are deleted at the end of the program still remove their tasks.
    static Scheduler& scheduler = *new Scheduler;
    return scheduler;
}

void Scheduler::add(Node& node, Task::Stage stage, Ptr<Task> task) {
    if (task->node) removeTask(*task);
    task->node = &node;
    task->stage = stage;
    task->waitingForFirstStep = true;
    task->claimedPropertyBits = task->controlledPropertyBits = 0;
    task->startFrame = newTaskStartFrame;
    task->movementStart = 0;
    task->temporaryPositionOffset = {};
    task->previous = nullptr;
    task->next = node.firstTask;
    if (node.firstTask) node.firstTask->previous = task.get();
    node.firstTask = task.get();

    auto& tasks = getTaskList(stage).tasks;
    task->indexInTaskList = std::uint32_t(tasks.size());
    tasks.push_back(std::move(task));
}

Ptr<Task> Scheduler::extractTask(Task& task) {
    (task.previous ? task.previous->next : task.node->firstTask) = task.next;
    if (task.next) task.next->previous = task.previous;
    task.node = nullptr;
    TaskList& taskList = getTaskList(task.stage);
    ++taskList.removedTaskCount;
    return std::move(taskList.tasks[task.indexInTaskList]);
}

void Scheduler::removeTask(Task& task) {
    if (task.node) extractTask(task);
}

void Scheduler::removeTasks(Node& node) {
    // The tasks are released together at the end because one of them may hold the last reference to the node.
    std::vector<Ptr<Task>> dropped;
    while (node.firstTask) dropped.push_back(extractTask(*node.firstTask));
}

void Scheduler::removeTasksOfStage(Node& node, Task::Stage stage,
                                   const std::function<bool(const Task&)>& isSpared) {
    std::vector<Ptr<Task>> dropped;
    for (Task* task = node.firstTask; task;) {
        Task* next = task->next;
        if (task->stage == stage && !(isSpared && isSpared(*task))) dropped.push_back(extractTask(*task));
        task = next;
    }
}

void Scheduler::step(float dt) {
    frameNumber = newTaskStartFrame;
    std::array<std::size_t, 3> counts;
    for (std::size_t i = 0; i < taskLists.size(); ++i) counts[i] = taskLists[i].tasks.size();

    for (std::size_t i = 0; i < taskLists.size(); ++i) {
        auto& tasks = taskLists[i].tasks;
        for (std::size_t slot = 0; slot < counts[i]; ++slot) {
            if (!tasks[slot]) continue;
            if (const Node& owner = *tasks[slot]->node; !owner.running || owner.paused) continue;

            Ptr<Task> task = tasks[slot];
            Ptr<Node> node = task->node;
            const kiv::util::ScopedValue now(currentTask, task.get());
            // If a timer or an action starts another task, the new task gets the same start frame. A finger
            // that has touched the node in the meantime then has priority over the new task.
            const auto since = overrideNewTaskStartFrame(
                task->stage == Task::Stage::Update ? newTaskStartFrame : task->startFrame);
            if (std::exchange(task->waitingForFirstStep, false)) task->start(*node);
            const bool ended = task->step(*node, dt) >= 0;
            // The task may have removed itself, and may even have been added again.
            if (ended && tasks[slot] == task) removeTask(*task);
        }
    }
    for (TaskList& taskList : taskLists) taskList.eraseRemovedTasks();
    ++newTaskStartFrame;
}

// --- Conflicts between actions that change the same node

static std::uint8_t bitOf(NodeProperty property) { return std::uint8_t(1u << unsigned(property)); }

bool Scheduler::claimProperty(Node& node, NodeProperty property) {
    if (!currentTask) return true;
    const std::uint8_t bit = bitOf(property);
    if (!(currentTask->claimedPropertyBits & bit)) {
        // An image animation does not take control away from an older one. When the newer animation ends, the
        // older animation is visible again.
        if (property != NodeProperty::Picture) revokePropertyControl(node, property);
        currentTask->claimedPropertyBits |= bit;
        currentTask->controlledPropertyBits |= bit;
        if (property == NodeProperty::Position)
            node.positionActionStartFrame = std::max(node.positionActionStartFrame, newTaskStartFrame);
    }
    return currentTask->controlledPropertyBits & bit;
}

const Task* Scheduler::findPropertyController(const Node& node, NodeProperty property) {
    const Task* task = node.firstTask;
    while (task && !(task->controlledPropertyBits & bitOf(property))) task = task->next;
    return task;
}

Task* Scheduler::revokePropertyControl(Node& node, NodeProperty property) {
    Task* controller = nullptr;
    for (Task* task = node.firstTask; task; task = task->next) {
        if (task->controlledPropertyBits & bitOf(property)) controller = task;
        task->controlledPropertyBits &= std::uint8_t(~bitOf(property));
    }
    return controller;
}

void Scheduler::preventPropertyClaims(Node& node, NodeProperty property) {
    revokePropertyControl(node, property);
    for (Task* task = node.firstTask; task; task = task->next)
        if (task->startFrame < shared().newTaskStartFrame) task->claimedPropertyBits |= bitOf(property);
}

void Scheduler::restorePropertyControl(Task& action, NodeProperty property) {
    action.controlledPropertyBits |= bitOf(property);
}

void Scheduler::allowReclaimingProperties(const Node& node) {
    if (!currentTask) return;
    // The action may claim a property of the node again if no other action controls this property. The image
    // is excluded, so that an image that was set during the action stays visible.
    std::uint8_t held = bitOf(NodeProperty::Picture);
    for (const Task* task = node.firstTask; task; task = task->next) held |= task->controlledPropertyBits;
    currentTask->claimedPropertyBits &= held;
}

void Scheduler::setTemporaryPositionOffset(NodePropertyValue offset) {
    if (currentTask) currentTask->temporaryPositionOffset = offset;
}

void Scheduler::recordMovement() {
    if (!currentTask || !currentTask->node) return;
    if (!currentTask->movementStart) currentTask->movementStart = frameNumber;
    unsigned& newest = currentTask->node->newestMovementStart;
    newest = std::max(newest, currentTask->movementStart);
}

NodePropertyValue Scheduler::getTemporaryPositionOffset(const Node& node) {
    NodePropertyValue all;
    for (const Task* task = node.firstTask; task; task = task->next) all += task->temporaryPositionOffset;
    return all;
}

void Scheduler::TaskList::eraseRemovedTasks() {
    if (removedTaskCount * 2 <= tasks.size()) return;
    std::erase(tasks, nullptr);
    for (std::uint32_t slot = 0; slot < tasks.size(); ++slot) tasks[slot]->indexInTaskList = slot;
    removedTaskCount = 0;
}

} // namespace engine
