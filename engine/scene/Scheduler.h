#pragma once

#include "engine/scene/Node.h"
#include "utility/ScopedValue.h"

#include <array>
#include <vector>

namespace engine {

/// An activity of a node: its per-frame update, a timer or an action.
class Task : public kiv::util::IPtr {
public:
    /// The tolerance in seconds for comparing times. It is needed because the sum of frame durations
    /// may be slightly less than the exact time.
    static constexpr float timeTolerance = 1e-4f;
    static constexpr float notFinishedResult = -1;
    /// A step of this length ends every task that can end.
    static constexpr float infiniteDuration = std::numeric_limits<float>::infinity();

    /// Called before the first step.
    virtual void start(Node&) {}
    /// Advances the task by `dt` seconds. Returns the unused part of `dt` if the task ended, otherwise
    /// `notFinishedResult`.
    virtual float step(Node& node, float dt) = 0;

    /// The order in which tasks run within a frame.
    enum class Stage : std::uint8_t { Update, Timer, Action };
    Stage getStage() const { return stage; }
    /// Returns false after the task has ended or was removed.
    bool isScheduled() const { return node != nullptr; }
    const Node* getNode() const { return node; }
    Task* getNext() const { return next; } ///< the next task of the same node
    /// Returns `Scheduler::getNewTaskStartFrame` at the time when the task was added.
    unsigned getStartFrame() const { return startFrame; }
    /// Returns the temporary offset that this task adds to the position of its node, for example while the
    /// node jumps or shakes. The offset is 0 again at the end of the task.
    NodePropertyValue getTemporaryPositionOffset() const { return temporaryPositionOffset; }
    void setTemporaryPositionOffset(NodePropertyValue offset) { temporaryPositionOffset = offset; }
    /// Copies `movementStart` from `earlier`, if the same touch or event has started both tasks. Called when
    /// an action starts again, for example in an endless chain of actions.
    void inheritMovementStart(const Task& earlier) {
        if (startFrame == earlier.startFrame) movementStart = earlier.movementStart;
    }

protected:
    bool isWaitingForFirstStep() const { return waitingForFirstStep; }
    /// Makes this action as new as an action that has just started. It gets priority over all other actions
    /// that set the same property of the node, for example its position.
    void reclaimNodeProperties() { claimedPropertyBits = 0, movementStart = 0; }

private:
    friend class Scheduler;

    Node* node = nullptr; ///< null while the task is not scheduled
    Task *previous = nullptr, *next = nullptr;
    std::uint32_t indexInTaskList = 0;
    Stage stage = Stage::Update;
    bool waitingForFirstStep = false;
    /// The properties of the node that the action has claimed. There is one bit for each `NodeProperty`. See
    /// `Scheduler::claimProperty`.
    std::uint8_t claimedPropertyBits = 0;
    std::uint8_t controlledPropertyBits = 0; ///< the claimed properties that the action may still set
    unsigned startFrame = 0;
    unsigned movementStart = 0; ///< the frame in which the task first called `recordMovement`, or 0
    NodePropertyValue temporaryPositionOffset;
};

/// Runs the tasks of all nodes stage by stage. Within a stage, tasks run in the order in which they were
/// added. A task that is added during a step first runs in the next step. Tasks do not run while their node
/// is paused or outside the running scene. The scheduler keeps a task and its node alive until the step of
/// this task returns.
class Scheduler {
public:
    static Scheduler& shared();

    /// Adds a task. If the task is already running, it starts again.
    void add(Node& node, Task::Stage stage, Ptr<Task> task);
    void removeTask(Task& task);
    void removeTasks(Node& node);
    void removeTasksOfStage(Node& node, Task::Stage stage,
                            const std::function<bool(const Task&)>& isSpared = {});
    /// Returns the task that is currently being stepped, or null.
    const Task* getCurrentTask() const { return currentTask; }

    void step(float dt);

    /// Returns the start frame for new timers and actions. This is usually the number of the current frame.
    /// While a timer or an action runs, it is the start frame of this timer or action. The start frame is
    /// used to find out whether an action is newer than a touch.
    unsigned getNewTaskStartFrame() const { return newTaskStartFrame; }
    /// Sets the start frame for new timers and actions to `frame` until the end of the scope.
    kiv::util::ScopedValue<unsigned> overrideNewTaskStartFrame(unsigned frame) {
        return {newTaskStartFrame, frame};
    }

    // --- Conflicts between actions that change the same node. Called by the action that is currently stepped
    /// Returns whether the current action may set a property of the node, for example its position, to an
    /// absolute value. On the first call, the action claims the property and takes control of it from all
    /// other actions. It keeps control until another action claims the same property, or until
    /// `revokePropertyControl` is called.
    /// Actions that set the image do not take control from each other.
    bool claimProperty(Node& node, NodeProperty property);
    /// Returns the action that is setting a property of the node to an absolute value, for example a "Move
    /// To", or null.
    static const Task* findPropertyController(const Node& node, NodeProperty property);
    /// Called when an endlessly repeated action begins its next round. If a newer action has taken control of
    /// a property, for example of the position, and has ended since then, the repeated action can claim the
    /// property again. Only the image cannot be claimed again.
    void allowReclaimingProperties(const Node& node);
    /// Stores the offset that the current task has temporarily added to the position of its node, for example
    /// the current height of a jump.
    void setTemporaryPositionOffset(NodePropertyValue offset);
    /// Returns the sum of the offsets that the tasks of the node have set with `setTemporaryPositionOffset`.
    static NodePropertyValue getTemporaryPositionOffset(const Node& node);
    /// Records that the current task has moved its node relative to its old position, as `moveBy` does.
    void recordMovement();
    /// Revokes the claims of all running actions to a property, so that these actions no longer control it.
    /// Called for example when a finger moves the node. Returns the action that has controlled the property,
    /// or null.
    static Task* revokePropertyControl(Node& node, NodeProperty property);
    /// Prevents all older actions of the node from setting a property, even if they have not claimed this
    /// property yet. Actions that start together with the current task, or later, can claim the property.
    static void preventPropertyClaims(Node& node, NodeProperty property);
    /// Gives an action the control back that `revokePropertyControl` has revoked.
    static void restorePropertyControl(Task& action, NodeProperty property);

private:
    /// All tasks of one kind: per-frame updates, timers or actions. A removed task leaves a null pointer.
    /// Null pointers are erased between steps when there are many of them.
    struct TaskList {
        std::vector<Ptr<Task>> tasks;
        std::size_t removedTaskCount = 0;

        void eraseRemovedTasks();
    };

    TaskList& getTaskList(Task::Stage stage) { return taskLists[std::size_t(stage)]; }
    /// Removes the task from all lists and returns the scheduler's reference to it.
    Ptr<Task> extractTask(Task& task);

    std::array<TaskList, 3> taskLists;
    Task* currentTask = nullptr;
    unsigned newTaskStartFrame = 1, frameNumber = 0;
};

} // namespace engine
