#pragma once

#include "engine/scene/Scene.h"

namespace engine {

class Renderer;

/// How the design area is scaled to a window with another aspect ratio.
enum class ResolutionPolicy {
    NoBorder = 1, ///< fills the window and cuts off the rest
    ShowAll = 2,  ///< shows the whole design area, with borders
};

/// Receives the acceleration of the device, in units of g.
class AccelerometerDelegate {
public:
    virtual ~AccelerometerDelegate();
    virtual void accelerated(float x, float y, float z) = 0;
};

/// Runs the scenes. Each frame consists of `step` and `draw`. `step` runs the per-frame updates, the timers
/// and the actions, and then replaces the scene if this was requested. The old scene is deleted before the
/// new one enters. Work that is requested during a step runs in the next step.
class Director {
public:
    static Director& shared();

    // --- The frame
    /// Advances everything by `dt` seconds. The first step of a scene is limited to the animation interval.
    void step(float dt);
    void draw();
    /// Steps and draws. After a long interruption, the animations continue where they stopped.
    void frame(double seconds);
    double getAnimationInterval() const;
    void setAnimationInterval(double seconds);
    /// Stops and resumes the frames, for example while the app is in the background. Stopped frames neither
    /// step nor draw.
    void stopAnimation();
    void startAnimation();
    bool isAnimating() const;
    /// Runs a task at the beginning of the next step, even if frames are stopped. Can be called from any
    /// thread.
    void runInNextStep(std::function<void()> task);
    /// Runs the pending tasks immediately, because there are no steps while the app is in the background.
    /// Must be called on the thread that steps.
    void runPendingTasks();

    // --- Scenes. The scene is replaced at the end of the step. If it is replaced twice in a frame, the last
    // call counts.
    void runScene(Ptr<Scene> scene) { replaceScene(std::move(scene)); }
    void replaceScene(Ptr<Scene> scene, Transition transition = {});
    /// Returns null before the first scene runs.
    Scene* getRunningScene() const;
    bool isInTransition() const;
    /// Nodes for the device's own content, which belongs to no scene. The underlay is drawn behind the scene
    /// and is visible only if the scene is transparent. The overlay is drawn in front of the scene.
    Node& getUnderlay() const;
    Node& getOverlay() const;
    /// Ends the running scene and resets the director, at the end of the program and between tests.
    void end();

    // --- The view: the window in pixels, and the design area in points
    void setFrameSize(Size pixels);
    Size getFrameSize() const;
    void setDesignResolutionSize(Size points, ResolutionPolicy policy);
    Size getDesignSize() const; ///< the size that was set
    /// Returns the visible part of the design area, in world coordinates.
    Point getVisibleOrigin() const;
    Size getVisibleSize() const;
    /// Returns the number of window pixels for each design point.
    float getScale() const;
    /// Returns the rectangle of the design area in the window: in pixels, with the origin at the bottom left.
    Rect getViewPort() const;
    Point convertToWorld(Point inView) const; ///< converts from y down to y up
    Point convertToView(Point inWorld) const;
    Point windowToView(Point pixels) const; ///< converts from window pixels with y down

    // --- Events of the device
    void setAccelerometerDelegate(AccelerometerDelegate* delegate);
    void accelerate(float x, float y, float z);
    /// Sets the function that handles the back key, or null.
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
