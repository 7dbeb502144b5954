#pragma once

#include "engine/scene/Node.h"
#include "utility/Meanwhile.h"

#include <array>
#include <vector>

namespace engine {

/// Something that a node has going on: its per-frame update, a timer or an action.
class Task : public kiv::util::IPtr {
public:
    /// Frames add up to a hair less than a round time. What is this near, in seconds, counts as now.
    static constexpr float slack = 1e-4f;
    static constexpr float goesOn = -1;
    /// Ends all that has an end.
    static constexpr float allTime = std::numeric_limits<float>::infinity();

    /// Called before the first step.
    virtual void start(Node&) {}
    /// Goes on by `dt` seconds. Answers what was left of them when the task ended, and `goesOn` until then.
    virtual float step(Node& node, float dt) = 0;

    /// In this order a frame runs them.
    enum class Stage : std::uint8_t { Update, Timer, Action };
    Stage getStage() const { return stage; }
    /// False once it has ended or was stopped.
    bool isScheduled() const { return node != nullptr; }
    const Node* getNode() const { return node; }
    Task* getNext() const { return next; } ///< of the same node
    /// How far it has its node out of its place for the moment.
    Amount getSwing() const { return swing; }
    void setSwing(Amount way) { swing = way; }

protected:
    /// Asked for, but not yet stepped.
    bool isWaiting() const { return waiting; }
    /// Counts as one that begins now, when several actions change the same.
    void beginAnew() { tookOver = 0; }

private:
    friend class Scheduler;

    Node* node = nullptr; ///< null while the scheduler does not have the task
    Task *previous = nullptr, *next = nullptr;
    std::uint32_t slot = 0;
    Stage stage = Stage::Update;
    bool waiting = false;
    std::uint8_t tookOver = 0, counts = 0; ///< a bit for each aspect
    unsigned cause = 0;                    ///< `Scheduler::getCause` when it was asked for
    Amount swing;
};

/// Steps what nodes have going on, in the order in which it was asked for. Nothing that is asked for during a
/// step runs before the next one, and nothing runs for a node that is paused or not in the running scene.
/// Node and task live until their step returns, whatever happens in it.
class Scheduler {
public:
    static Scheduler& shared();

    /// A task that runs already begins anew.
    void add(Node& node, Task::Stage stage, Ptr<Task> task);
    void drop(Task& task);
    void dropAll(Node& node);
    void dropAll(Node& node, Task::Stage stage, const std::function<bool(const Task&)>& isSpared = {});
    /// The task whose step this is asked in, or null.
    const Task* getStepping() const { return stepping; }

    void step(float dt);

    /// The frame in which what happens just now was set off. Whatever a timer or an action asks for goes back
    /// to the same one, so a loop or a chain is as old as its beginning.
    unsigned getCause() const { return cause; }
    /// For the time of a block, something that was set off then goes on.
    kiv::util::Meanwhile<unsigned> goOnSince(unsigned frame) { return {cause, frame}; }

    // --- Several actions that change the same node, asked by the one that steps
    /// Whether it may bring an aspect of the node to a value. The first time it takes that over from all
    /// others, and from then on may until somebody else does.
    bool counts(Node& node, Aspect aspect);
    /// It begins its next round, and takes up again what no newer one holds any more.
    void beginRound(const Node& node);
    /// Tells how far it has the node out of its place for the moment.
    void setSwing(Amount swing);
    /// How far all together have.
    static Amount getSwing(const Node& node);
    /// What has begun no longer counts: a finger or a new picture came after it.
    static void takeOver(Node& node, Aspect aspect);

private:
    /// What was dropped leaves a gap; gaps are closed between steps, when many have gathered.
    struct Lane {
        std::vector<Ptr<Task>> tasks;
        std::size_t gaps = 0;

        void closeGaps();
    };

    Lane& laneOf(Task::Stage stage) { return lanes[std::size_t(stage)]; }
    /// The scheduler's reference to the task.
    Ptr<Task> take(Task& task);

    std::array<Lane, 3> lanes;
    Task* stepping = nullptr;
    unsigned cause = 1;
};

} // namespace engine
