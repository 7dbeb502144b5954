/*
 * Drives the program frame by frame. `step` runs the queued tasks, touches, scheduler, transition
 * and scene change in this order, and `draw` then paints the running scene between underlay and
 * overlay. `replaceScene` only stores a request, which `switchToNextScene` carries out at the end
 * of a step. Other threads hand over work through the task list, which a mutex guards. The view
 * methods derive scale and margins afresh from the window size and the design size.
 */
#include "engine/scene/Director.h"

#include "engine/draw/Primitives.h"
#include "engine/picture/ImagePreloader.h"
#include "engine/scene/SceneEffect.h"
#include "engine/scene/Scheduler.h"
#include "engine/scene/Touch.h"
#include "engine/system/Notifications.h"
#include "engine/system/SystemServices.h"
#include "utility/ScopedValue.h"

#include <algorithm>
#include <atomic>
#include <mutex>
#include <thread>

namespace engine {

// `end` replaces the whole object, so the sizes, the policy and the back key handler return to
// their defaults too.
struct Director::State {
    double frameInterval = 1 / 60.0;
    bool animating = true, stepping = false;
    bool justSwapped = false;

    Ptr<Scene> running, next;
    Ptr<Node> underlay = make<Node>(), overlay = make<Node>();
    Transition nextTransition;
    Transition transition; ///< the transition that is currently shown
    float transitionTime = 0;
    std::unique_ptr<SceneEffect> effect;

    Size windowSize, designSize;
    ResolutionPolicy policy = ResolutionPolicy::ShowAll;

    AccelerometerDelegate* accelerometer = nullptr;
    std::function<void()> backKey;
};

namespace {

// These variables are not members of `Director::State`, because other threads must not access that class.
std::mutex tasksMutex;
std::vector<std::function<void()>> tasks;
// Atomic, because `runPendingTasks` compares it on any thread. Before the first step it matches no
// thread.
std::atomic<std::thread::id> stepper;

// Empties the list under the lock, but the tasks run after it is released. So a task can call
// `runInNextStep` without a deadlock, and its new task lands in the next list.
std::vector<std::function<void()>> takeTasks() {
    std::lock_guard lock(tasksMutex);
    return std::exchange(tasks, {});
}

} // namespace

Director& Director::shared() {
    // Never destroyed, because the last scene may still use the director at the end of the program.
    static Director& director = *new Director;
    return director;
}

Director::Director() : state(std::make_unique<State>()) {
    Renderer::drawFrameAgain = [this] { draw(); };
}
Director::~Director() = default;

// --- The frame

void Director::runInNextStep(std::function<void()> task) {
    std::lock_guard lock(tasksMutex);
    tasks.push_back(std::move(task));
}

void Director::runPendingTasks() {
    // The thread is compared first, so other threads do not touch `state`. During a step the tasks
    // stay queued.
    if (stepper == std::this_thread::get_id() && !state->stepping)
        for (auto& task : takeTasks()) task();
}

void Director::step(float dt) {
    // A task or scene callback that calls `step` again returns here, so steps are never nested.
    if (state->stepping) return;
    const kiv::util::ScopedValue stepping(state->stepping, true);
    stepper = std::this_thread::get_id();
    for (auto& task : takeTasks()) task();
    if (state->animating) {
        // The time for building the scene is not counted, otherwise the scene would skip its beginning.
        if (std::exchange(state->justSwapped, false)) dt = std::min(dt, float(state->frameInterval));
        TouchDispatcher::shared().update(dt);
        Scheduler::shared().step(dt);
        if (isInTransition()) {
            state->transitionTime += dt;
            // The tolerance keeps a rounding error from costing one more frame.
            if (state->transitionTime + Task::timeTolerance >= state->transition.duration) finishTransition();
        }
        // Comes last, so the old scene is not deleted while its timers and actions run, and a new
        // transition starts at time 0.
        if (state->next) switchToNextScene();
    }
}

void Director::draw() {
    if (!state->animating || !state->running) return;
    Renderer& renderer = Renderer::shared();
    renderer.beginFrame({state->windowSize, getViewPort(), getDesignSize()});
    // This reference keeps the scene alive while it is drawn.
    Ptr<Scene> scene = state->running;
    // `Blend::None` overwrites the old pixels even though the alpha is 0. The underlay is then
    // drawn on the cleared area.
    if (!state->effect && scene->isTransparent())
        primitives::fillRectangle(renderer, {}, {{}, getDesignSize()}, {0, 0, 0, 0}, Blend::None);
    state->underlay->drawWithChildren(renderer, {});
    if (state->effect)
        state->effect->draw(renderer, *scene, state->transitionTime / state->transition.duration);
    else
        scene->drawWithChildren(renderer, {});
    state->overlay->drawWithChildren(renderer, {});
    renderer.endFrame();
    ImagePreloader::shared().uploadNextPart();
}

void Director::runFrame(double seconds) {
    // A negative time counts as 0.
    step(float(std::clamp(seconds, 0.0, 0.1)));
    draw();
}

// The transition is reset before the callback, so the scene already sees `isInTransition` as false
// there.
void Director::finishTransition() {
    state->transition = {};
    state->effect = nullptr;
    Ptr<Scene> scene = state->running;
    scene->onEnterTransitionDidFinish();
}

void Director::switchToNextScene() {
    // The request is cleared first. If `onEnter` asks for another scene, that request survives and
    // is carried out at the end of the next step.
    Ptr<Scene> next = std::exchange(state->next, nullptr);
    if (next == state->running) return;
    if (Scene* old = state->running.get()) {
        // Must happen while the old scene is still `running`, because `draw` would paint the new
        // one after the change below.
        if (state->nextTransition.kind != Transition::None) Renderer::shared().ensureFrameIsPainted();
        old->onExit();
        // After `onExit`, so that actions started there are stopped as well.
        old->stopActionsAndTimers();
        TouchDispatcher::shared().ignoreSecondTap();
    }
    // The old scene is deleted here, before the new scene enters.
    state->running = next;
    state->justSwapped = true;
    state->transition = state->nextTransition;
    state->transitionTime = 0;
    // Needs the new `transition`, which `isInTransition` reads. The effect of an unfinished
    // earlier transition is dropped.
    state->effect = isInTransition() ? std::make_unique<SceneEffect>(state->transition.kind) : nullptr;
    next->onEnter();
    if (!isInTransition()) next->onEnterTransitionDidFinish();
}

double Director::getFrameInterval() const { return state->frameInterval; }
void Director::setFrameInterval(double seconds) { state->frameInterval = seconds; }
void Director::stopFrameLoop() { state->animating = false; }
void Director::startFrameLoop() { state->animating = true; }
bool Director::isFrameLoopRunning() const { return state->animating; }

// --- Scenes

void Director::replaceScene(Ptr<Scene> scene, Transition transition) {
    if (!scene) return;
    state->next = std::move(scene);
    state->nextTransition = transition;
}

Scene* Director::getRunningScene() const { return state->running.get(); }
bool Director::isInTransition() const { return state->transition.kind != Transition::None; }

Node& Director::getUnderlay() const { return *state->underlay; }
Node& Director::getOverlay() const { return *state->overlay; }

void Director::end() {
    if (Ptr<Scene> scene = state->running) {
        scene->onExit();
        scene->stopActionsAndTimers();
    }
    // The new state is in place before the old one is deleted, so destructors of the old nodes
    // that call the director find the fresh state.
    state = std::make_unique<State>();
}

// --- The view

void Director::setWindowSize(Size pixels) {
    if (pixels.isEmpty() || pixels == state->windowSize) return;
    state->windowSize = pixels;
    // Posted after the size is stored, so receivers read the new one.
    NotificationCentre::shared().post(windowSizeChanged);
}
Size Director::getWindowSize() const { return state->windowSize; }

void Director::setDesignSize(Size points, ResolutionPolicy policy) {
    state->designSize = points;
    state->policy = policy;
}

Size Director::getDesignSize() const {
    return state->designSize.isEmpty() ? state->windowSize : state->designSize;
}

float Director::getScale() const {
    if (state->windowSize.isEmpty() || state->designSize.isEmpty()) return 1;
    // The braces select the overload of `minmax` that returns values; references to these
    // temporaries would dangle. A window of 1920 x 1080 and a design of 1024 x 768 give 1.875 and
    // 1.406: `ShowAll` takes 1.406, `NoBorder` 1.875.
    auto [smaller, larger] = std::minmax({state->windowSize.width / state->designSize.width,
                                          state->windowSize.height / state->designSize.height});
    return state->policy == ResolutionPolicy::ShowAll ? smaller : larger;
}

// In the same example `ShowAll` gives 1440 x 1080 pixels with side margins of 240. `NoBorder`
// gives 1920 x 1440 with y = -180, so the origin can be negative.
Rect Director::getViewPort() const {
    Size size = getDesignSize() * getScale();
    return {(state->windowSize.width - size.width) / 2, (state->windowSize.height - size.height) / 2,
            size.width, size.height};
}

// With `NoBorder` the window measures 1024 x 576 points in that example, so 192 of the 768 rows
// are cut off and the visible origin is (0, 96).
Size Director::getVisibleSize() const {
    Size design = getDesignSize(), window = state->windowSize * (1 / getScale());
    return {std::min(design.width, window.width), std::min(design.height, window.height)};
}

Point Director::getVisibleOrigin() const {
    Size design = getDesignSize(), visible = getVisibleSize();
    return {(design.width - visible.width) / 2, (design.height - visible.height) / 2};
}

Point Director::convertToWorld(Point inView) const { return {inView.x, getDesignSize().height - inView.y}; }
// Flipping y is its own inverse, so one formula serves both directions.
Point Director::convertToView(Point inWorld) const { return convertToWorld(inWorld); }

// With `NoBorder` as above, pixel row 0 becomes (0 + 180) / 1.875 = 96, the first visible row.
Point Director::windowToView(Point pixels) const {
    // `pixels` is measured from the upper edge of the window, but the origin of the view port from the lower
    // edge. No conversion is needed, because the margins above and below the design area are equal.
    return (pixels - getViewPort().origin) / getScale();
}

// --- Events of the device

AccelerometerDelegate::~AccelerometerDelegate() {
    Director& director = Director::shared();
    // Another delegate may have taken over since, and must stay registered.
    if (director.state->accelerometer == this) director.setAccelerometerDelegate(nullptr);
}

// The director does not own the delegate. The sensor is enabled only while one is set.
void Director::setAccelerometerDelegate(AccelerometerDelegate* delegate) {
    state->accelerometer = delegate;
    SystemServices::shared().enableAccelerometer(delegate != nullptr);
}
void Director::reportAcceleration(float x, float y, float z) {
    if (state->accelerometer) state->accelerometer->onAcceleration(x, y, z);
}

void Director::setBackKeyHandler(std::function<void()> handler) { state->backKey = std::move(handler); }
void Director::onBackKeyPressed() {
    // Calls a copy, because the handler may set another handler.
    if (auto handler = state->backKey) handler();
}

} // namespace engine
