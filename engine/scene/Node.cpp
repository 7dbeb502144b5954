#include "engine/scene/Node.h"

#include "engine/draw/Program.h"
#include "engine/draw/RenderTexture.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/Action.h"
#include "engine/scene/Scheduler.h"

#include <algorithm>

namespace engine {

Node::Node() = default;

Node::~Node() {
    Scheduler::shared().removeTasks(*this);
    for (auto& child : children) child->parent = nullptr;
}

// --- Position and appearance

void Node::setPosition(Point p) {
    position = p;
    invalidateTransform();
}

void Node::setScaleX(float s) {
    scaleX = s;
    invalidateTransform();
}

void Node::setScaleY(float s) {
    scaleY = s;
    invalidateTransform();
}

void Node::setRotation(float clockwiseDegrees) {
    rotation = clockwiseDegrees;
    invalidateTransform();
}

void Node::setAnchorPoint(Point fraction) {
    anchorPoint = fraction;
    invalidateTransform();
}

Point Node::getAnchorPointInPoints() const {
    Size size = getContentSize();
    return {size.width * anchorPoint.x, size.height * anchorPoint.y};
}

void Node::setIgnoresAnchorForPosition(bool ignores) {
    ignoresAnchor = ignores;
    invalidateTransform();
}

void Node::setContentSize(Size size) {
    contentSize = size;
    invalidateTransform();
}

void Node::setShaderProgram(Ptr<Program> program) { shaderProgram = std::move(program); }

// --- Parent and children

void Node::insert(Ptr<Node> child) {
    auto isBelow = [](const Ptr<Node>& a, const Ptr<Node>& b) {
        return a->zOrder != b->zOrder ? a->zOrder < b->zOrder : a->insertionOrder < b->insertionOrder;
    };
    children.insert(std::upper_bound(children.begin(), children.end(), child, isBelow), child);
}

void Node::addChild(Ptr<Node> child, int z) {
    if (!child) return;
    if (child->parent) child->removeFromParent(false);
    static unsigned arrivals = 0;
    child->insertionOrder = ++arrivals;
    child->zOrder = z;
    child->parent = this;
    insert(child);
    if (running) child->onEnter();
    if (transitionFinished && child->parent == this && !child->transitionFinished)
        child->onEnterTransitionDidFinish();
}

void Node::reorderChild(Node& child, int z) {
    auto place = std::find(children.begin(), children.end(), &child);
    if (place == children.end() || child.zOrder == z) return;
    Ptr<Node> kept = *place;
    children.erase(place);
    child.zOrder = z;
    insert(kept);
}

void Node::detachChild(Node& child, bool cleanup) {
    if (child.running) child.onExit();
    if (cleanup) child.stopActionsAndTimers();
    child.parent = nullptr;
}

void Node::removeChild(Node* child, bool cleanup) {
    if (!child || child->parent != this) return;
    Ptr<Node> kept = child;
    detachChild(*child, cleanup);
    // Searches for the child only now, because `onExit` may have added or removed other children.
    std::erase(children, kept);
}

void Node::removeAllChildren(bool cleanup) {
    for (auto& child : std::exchange(children, {})) detachChild(*child, cleanup);
}

void Node::removeFromParent(bool cleanup) {
    if (parent) parent->removeChild(this, cleanup);
}

// --- Coordinates

const Affine& Node::updateTransform() const {
    transformDirty = false;
    float cosine = 1, sine = 0;
    if (rotation != 0) {
        float radians = -kiv::math::degreesToRadians(rotation);
        cosine = std::cos(radians);
        sine = std::sin(radians);
    }
    const Point anchor = getAnchorPointInPoints();
    const Affine turned{cosine * scaleX, sine * scaleX, -sine * scaleY, cosine * scaleY, 0, 0};
    const Point origin = position - turned(anchor) + (ignoresAnchor ? anchor : Point());
    return transform = {turned.a, turned.b, turned.c, turned.d, origin.x, origin.y};
}

Affine Node::getTransformToWorld() const {
    Affine toWorld = getTransformToParent();
    for (Node* n = parent; n; n = n->parent) toWorld = n->getTransformToParent() * toWorld;
    return toWorld;
}

Rect Node::boundingBox() const { return getTransformToParent()({{}, getContentSize()}); }

// --- Life cycle

void Node::onEnter() {
    running = true;
    // Iterates over a copy because a child may add or remove children in `onEnter`. For a child that is added
    // during the loop, `addChild` has already called `onEnter`.
    for (auto& child : std::vector(children))
        if (child->parent == this && !child->running) child->onEnter();
}

void Node::onEnterTransitionDidFinish() {
    transitionFinished = true;
    for (auto& child : std::vector(children))
        if (child->parent == this && child->running && !child->transitionFinished)
            child->onEnterTransitionDidFinish();
}

void Node::onExit() {
    running = transitionFinished = false;
    for (auto& child : std::vector(children))
        if (child->running) child->onExit();
}

void Node::stopActionsAndTimers() {
    stopAllActions();
    unscheduleAll();
    for (auto& child : std::vector(children)) child->stopActionsAndTimers();
}

// --- Drawing

void Node::drawWithChildren(Renderer& renderer, const Affine& parent) {
    if (!visible) return;
    Affine toScreen = parent * getTransformToParent();
    // Uses an index instead of an iterator, and keeps each child alive, because a node may add or remove
    // children while it is drawn.
    std::size_t i = 0;
    for (; i < children.size() && children[i]->zOrder < 0; ++i)
        Ptr<Node>(children[i])->drawWithChildren(renderer, toScreen);
    draw(renderer, toScreen);
    for (; i < children.size(); ++i) Ptr<Node>(children[i])->drawWithChildren(renderer, toScreen);
}

void Node::draw(Renderer&, const Affine&) {}

void Node::drawInto(RenderTexture& canvas, const Affine& toCanvas) {
    auto& renderer = Renderer::shared();
    renderer.pushTarget(canvas);
    drawWithChildren(renderer, toCanvas);
    renderer.popTarget();
}

// --- Actions

Ptr<Action> Node::runAction(Ptr<Action> action) {
    if (action) Scheduler::shared().add(*this, Task::Stage::Action, action);
    return action;
}

Ptr<Action> Node::runUnstoppableAction(Ptr<Action> action) {
    Scheduler::shared().add(*this, Task::Stage::Timer, action);
    return action;
}

void Node::stopAction(Action* action) {
    if (action) Scheduler::shared().removeTask(*action);
}

void Node::stopAllActions(const std::function<bool(const Task&)>& isSpared) {
    Scheduler::shared().removeTasksOfStage(*this, Task::Stage::Action, isSpared);
}

std::size_t Node::getNumberOfRunningActions() const {
    std::size_t count = 0;
    for (Task* task = firstTask; task; task = task->getNext())
        count += task->getStage() == Task::Stage::Action;
    return count;
}

// --- Time

namespace {

class FrameUpdate final : public Task {
public:
    float step(Node& node, float dt) override {
        node.update(dt);
        return notFinishedResult;
    }
};

class Timer final : public Task {
public:
    Timer(std::string_view name, float delay, float interval, unsigned callCount, Node::Callback callback)
        : name(name), remaining(delay), interval(interval), remainingCallCount(callCount),
          callback(std::move(callback)) {}

    bool hasName(std::string_view n) const { return name == n; }

    float step(Node&, float dt) override {
        elapsed += dt;
        remaining -= dt;
        if (remaining > timeTolerance) return notFinishedResult;
        float sinceLast = std::exchange(elapsed, 0.0f);
        if (remainingCallCount != Node::unlimitedCallCount && --remainingCallCount == 0) {
            // The timer is removed before its last call because the callback may start a timer with the same
            // name.
            Scheduler::shared().removeTask(*this);
            callback(sinceLast);
            return 0;
        }
        remaining = std::max(0.0f, remaining + interval);
        callback(sinceLast);
        return notFinishedResult;
    }

private:
    std::string name;
    float remaining, interval, elapsed = 0;
    unsigned remainingCallCount;
    Node::Callback callback;
};

} // namespace

void Node::scheduleFrameUpdates() {
    for (Task* task = firstTask; task; task = task->getNext())
        if (task->getStage() == Task::Stage::Update) return;
    Scheduler::shared().add(*this, Task::Stage::Update, make<FrameUpdate>());
}

void Node::unscheduleFrameUpdates() { Scheduler::shared().removeTasksOfStage(*this, Task::Stage::Update); }

void Node::scheduleOnce(std::string_view name, float delay, Callback callback) {
    schedule(name, 0, std::move(callback), 1, delay);
}

void Node::schedule(std::string_view name, float interval, Callback callback, unsigned callCount,
                    float delay) {
    if (callCount == 0) return;
    // The new timer is created first because it copies `name`. The text of `name` may belong to the old
    // timer, which `unschedule` deletes.
    auto timer = make<Timer>(name, delay < 0 ? interval : delay, interval, callCount, std::move(callback));
    unschedule(name);
    Scheduler::shared().add(*this, Task::Stage::Timer, std::move(timer));
}

Task* Node::findTimerTask(std::string_view name) const {
    for (Task* task = firstTask; task; task = task->getNext())
        if (auto* timer = dynamic_cast<Timer*>(task); timer && timer->hasName(name)) return task;
    return nullptr;
}

bool Node::isScheduled(std::string_view name) const { return findTimerTask(name) != nullptr; }

void Node::unschedule(std::string_view name) {
    if (Task* timer = findTimerTask(name)) Scheduler::shared().removeTask(*timer);
}

void Node::unscheduleAll() {
    unscheduleFrameUpdates();
    Scheduler::shared().removeTasksOfStage(*this, Task::Stage::Timer);
}

void Node::pause() { paused = true; }
void Node::resume() { paused = false; }

} // namespace engine
