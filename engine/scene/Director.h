#pragma once

#include "engine/scene/Scene.h"

namespace engine {

class Renderer;

/// How the design area, for which the pages were made, is fitted into a window with another aspect ratio.
enum class ResolutionPolicy {
    NoBorder = 1, ///< fills the window and cuts off a part of the design area
    ShowAll = 2,  ///< shows the whole design area, with borders beside it
};

/// Receives the acceleration of the device, in units of g.
class AccelerometerDelegate {
public:
    virtual ~AccelerometerDelegate();
    virtual void onAcceleration(float x, float y, float z) = 0;
};

/// Runs the scenes. Each frame consists of `step` and `draw`. `step` runs the per-frame updates, the timers
/// and the actions, and then replaces the scene if this was requested. The old scene is deleted before the
/// new scene enters. Tasks that are added during a step run in the next step.
class Director {
public:
    static Director& shared();

    // --- The frame
    /// Advances all nodes by `dt` seconds. The first step of a new scene is at most one frame interval long,
    /// because the time for building the scene is not counted.
    void step(float dt);
    void draw();
    /// Calls `step` and `draw`. A step is at most 0.1 seconds long, so the animations continue where they
    /// stopped after a long interruption.
    void runFrame(double seconds);
    double getFrameInterval() const;
    void setFrameInterval(double seconds);
    /// Stops and starts the frame loop, for example while the app is in the background. While the loop is
    /// stopped, `step` only runs pending tasks, and `draw` does nothing.
    void stopFrameLoop();
    void startFrameLoop();
    bool isFrameLoopRunning() const;
    /// Runs a task at the beginning of the next step, even if the frame loop is stopped. Can be called from
    /// any thread.
    void runInNextStep(std::function<void()> task);
    /// Runs the pending tasks immediately. This is necessary while the app is in the background, because
    /// `step` is not called then. Has no effect on other threads than the one that calls `step`.
    void runPendingTasks();

    // --- Scenes. A scene is replaced at the end of the step. If `replaceScene` is called several times in a
    // frame, only the last call has an effect.
    void runScene(Ptr<Scene> scene) { replaceScene(std::move(scene)); }
    void replaceScene(Ptr<Scene> scene, Transition transition = {});
    /// Returns null before the first scene runs.
    Scene* getRunningScene() const;
    bool isInTransition() const;
    /// Nodes for content that belongs to no scene, for example videos, the camera image and message boxes.
    /// The underlay is drawn behind the scene and is visible only if the scene is transparent. The overlay is
    /// drawn in front of the scene.
    Node& getUnderlay() const;
    Node& getOverlay() const;
    /// Ends the running scene and resets the director. Called at the end of the program and between tests.
    void end();

    // --- The view: the window in pixels, and the design area in points
    void setWindowSize(Size pixels);
    Size getWindowSize() const;
    void setDesignSize(Size points, ResolutionPolicy policy);
    Size getDesignSize() const; ///< the size that was set, or the window size if none was set
    /// Returns the visible part of the design area. World coordinates count y from the bottom, and view
    /// coordinates from the top. The result is the same in both, because the screen cuts off equal parts at
    /// the top and at the bottom.
    Rect getVisibleRect() const { return {getVisibleOrigin(), getVisibleSize()}; }
    Point getVisibleOrigin() const;
    Size getVisibleSize() const;
    /// Returns the number of window pixels for each design point.
    float getScale() const;
    /// Returns the rectangle of the design area in the window: in pixels, with the origin at the bottom left.
    Rect getViewPort() const;
    /// Converts view coordinates to world coordinates. Both are measured in design points: view coordinates
    /// from the top left corner of the design area, and world coordinates from its bottom left corner.
    Point convertToWorld(Point inView) const;
    Point convertToView(Point inWorld) const;
    Point windowToView(Point pixels) const; ///< converts from window pixels (y down) to view coordinates

    // --- Events of the device
    void setAccelerometerDelegate(AccelerometerDelegate* delegate);
    void reportAcceleration(float x, float y, float z);
    /// Sets the function that handles the back key, or null.
    void setBackKeyHandler(std::function<void()> handler);
    void onBackKeyPressed();

private:
    friend class AccelerometerDelegate;

    Director();
    ~Director();
    void switchToNextScene();
    void finishTransition();

    struct State;
    std::unique_ptr<State> state;
};

} // namespace engine
