#pragma once

#include "desktop/App.h"
#include "engine/scene/Touch.h"
#include "engine/scene/Window.h"

#include <filesystem>
#include <map>

namespace desktop {

/// The size that books are made for.
constexpr engine::Size designSize{1363, 768};

/// The device around the app: passes on what its fingers and keys do, and runs its frames.
class Player {
public:
    /// Launches the app and shows its first frame.
    Player(engine::Window& window, App& app);
    ~Player();
    Player(const Player&) = delete;
    Player& operator=(const Player&) = delete;

    App& getApp() { return app; }

    void frame(double seconds = 1 / 60.);

    using Phase = engine::TouchDispatcher::Phase;
    /// Where each finger is: world points, y up.
    using Fingers = std::map<int, engine::Point>;
    void touch(Phase phase, const Fingers& fingers);
    void loseContext();
    /// What the last frame showed. Throws when it cannot be written.
    void savePicture(const std::filesystem::path& file);

    /// Plays until the window is closed.
    void playInWindow();

private:
    void passTime(double seconds);
    void show(double seconds);
    void fitToDisplay();
    void handleEvents();
    /// The mouse is a finger: where it is, in points of the window.
    void touchWithMouse(Phase phase, int x, int y);
    void pressKey(int key);
    void pressDesignKey(int key);
    void typeText(const std::string& text);
    /// The arrow keys turn the device, until they are let go.
    void lean();

    static constexpr engine::Point upright{0, -1};

    engine::Window& window;
    App& app;
    bool closed = false;
    bool fingerOnBook = false;       ///< stays there until it is lifted, whatever opens above
    engine::Point leaning = upright; ///< where down is
};

} // namespace desktop
