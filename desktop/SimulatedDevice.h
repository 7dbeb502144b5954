#pragma once

#include "desktop/App.h"
#include "desktop/Window.h"
#include "engine/scene/Touch.h"

#include <filesystem>
#include <map>

namespace desktop {

/// The size for which the pages of books are designed, in points.
constexpr engine::Size designSize{1363, 768};

/// Simulates the device on which the app runs. It sends touches and keys to the app, and runs its frames.
class SimulatedDevice {
public:
    /// Launches the app and shows its first frame.
    SimulatedDevice(Window& window, App& app);
    ~SimulatedDevice();
    SimulatedDevice(const SimulatedDevice&) = delete;
    SimulatedDevice& operator=(const SimulatedDevice&) = delete;

    App& getApp() { return app; }

    void runFrame(double seconds = 1 / 60.);

    using Phase = engine::TouchDispatcher::Phase;
    /// The positions of the fingers, by the number of the finger. The positions are in world coordinates, and
    /// y increases upwards.
    using Fingers = std::map<int, engine::Point>;
    void touch(Phase phase, const Fingers& fingers);
    /// Simulates the loss of the GL context, which can happen on phones.
    void simulateContextLoss();
    /// Saves an image of the last frame. Throws an exception if the file cannot be written.
    void savePicture(const std::filesystem::path& file);

    /// Runs the app until the window is closed.
    void runInWindow();

private:
    void advanceClock(double seconds);
    void updateAndShowFrame(double elapsedSeconds);
    void fitToDisplay();
    void handleEvents();
    /// Sends a touch at the position of the mouse. `x` and `y` are in points of the window.
    void touchWithMouse(Phase phase, int x, int y);
    /// Sends a touch to the book or to the open message box. The position is a fraction of the window's size.
    void touchWindow(Phase phase, int finger, engine::Point fractionOfWindow);
    /// Cancels the touches of all fingers on the touch screen. Must be called in two situations, because the
    /// system may never report that these fingers were lifted:
    /// - Another window becomes active. The system may have taken over the fingers, for example for a gesture
    ///   with three fingers.
    /// - A mouse button is pressed. X11 then reports the fingers as movements of the mouse.
    void cancelFingers();
    void pressKey(int key);
    void pressKeyInDesignMode(int key);
    void typeText(const std::string& text);
    /// Tilts the simulated device while arrow keys are pressed.
    void updateTilt();

    static constexpr engine::Point gravityWhenUpright{0, -1};
    /// The finger number of touches with the mouse. The numbers of real fingers are not negative.
    static constexpr int mouseId = -1;

    Window& window;
    App& app;
    bool closeRequested = false;
    /// The last finger that came down on a message box. Only this finger can press a button of the box,
    /// because a hand may rest on the box.
    int fingerOnMessageBox = mouseId;
    engine::Point gravity = gravityWhenUpright;
};

} // namespace desktop
