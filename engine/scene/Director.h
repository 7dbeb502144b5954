#pragma once

#include "engine/scene/Scene.h"

namespace engine {

class Renderer;

/// How the design size fits a window of another shape.
enum class ResolutionPolicy {
    NoBorder = 1, ///< fills the window and cuts off what is over
    ShowAll = 2,  ///< all is seen, with borders
};

/// The device tells how it leans, in g.
class AccelerometerDelegate {
public:
    virtual ~AccelerometerDelegate();
    virtual void accelerated(float x, float y, float z) = 0;
};

/// Runs the scenes. A frame is `step`, then `draw`: per-frame updates in the order in which they were
/// switched on, timers, actions, and the pending scene swap, in which the old scene leaves and dies; then the
/// picture. Nothing that was asked for during a step runs before the next one.
class Director {
public:
    static Director& shared();

    // --- The frame
    /// Goes on by `dt` seconds, but in the first step of a scene by no more than the animation interval.
    void step(float dt);
    void draw();
    /// Both. After a stop of any length the pictures go on where they were.
    void frame(double seconds);
    double getAnimationInterval() const;
    void setAnimationInterval(double seconds);
    /// Between the two, frames neither step nor draw (the app is in the background).
    void stopAnimation();
    void startAnimation();
    bool isAnimating() const;
    /// Runs at the beginning of the next step, also while frames are stopped. May be called from any thread.
    void perform(std::function<void()> task);
    /// Does what waits without a step, for none comes while the app is away. Only on the thread that steps.
    void performWaiting();

    // --- Scenes: the swap happens at the end of the step, and the last request of a frame wins.
    void runScene(Ptr<Scene> scene) { replaceScene(std::move(scene)); }
    void replaceScene(Ptr<Scene> scene, Transition transition = {});
    /// Null before the first swap.
    Scene* getRunningScene() const;
    bool isInTransition() const;
    /// What the device itself shows lies in these, as a part of no scene: behind them all, where they let it
    /// through, and above them all.
    Node& getUnderlay() const;
    Node& getOverlay() const;
    /// Ends the running scene and forgets all; for the end of the program and between tests.
    void end();

    // --- The view: a window of pixels, shown as design points
    void setFrameSize(Size pixels);
    Size getFrameSize() const;
    void setDesignResolutionSize(Size points, ResolutionPolicy policy);
    Size getDesignSize() const; ///< as asked for
    /// The part of the design that the window shows, in world points.
    Point getVisibleOrigin() const;
    Size getVisibleSize() const;
    /// Pixels of the window for one design point.
    float getScale() const;
    /// Where the design lies in the window: pixels, origin at the bottom left.
    Rect getViewPort() const;
    Point convertToWorld(Point inView) const; ///< from y down to y up
    Point convertToView(Point inWorld) const;
    Point windowToView(Point pixels) const; ///< from pixels of the window, y down

    // --- What the device does
    void setAccelerometerDelegate(AccelerometerDelegate* delegate);
    void accelerate(float x, float y, float z);
    /// Hears the back key; null when nobody does.
    void setBackKeyHandler(std::function<void()> handler);
    void backKeyPressed();

private:
    friend class AccelerometerDelegate;

    Director();
    ~Director();
    void swapScenes();
    void finishTransition();

    struct State;
    std::unique_ptr<State> state;
};

} // namespace engine
