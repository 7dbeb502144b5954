#pragma once

#include "engine/system/Basics.h"

#include <memory>
#include <string>

struct SDL_Window;

namespace desktop {

/// The window and its OpenGL context. With `SDL_VIDEODRIVER=offscreen` nothing is visible, but everything is
/// drawn. The caller polls SDL events and converts them to touches and keys.
class Window {
public:
    /// Returns null and logs an error if there is no display or no OpenGL.
    static std::unique_ptr<Window> open(const std::string& title, engine::Size size);
    ~Window();
    Window(const Window&) = delete;
    Window& operator=(const Window&) = delete;

    /// Returns whether the window is visible on a display.
    bool isOnScreen() const;
    /// Returns the size in pixels. Mouse events may use larger units.
    engine::Size getSizeInPixels() const;
    void setSize(engine::Size size);
    /// Shows the last complete frame, unless it is already visible.
    void presentFrame();
    /// Must be called when the window was uncovered. The next `presentFrame` then shows the frame again.
    void requestRedraw() { redrawRequested = true; }
    /// Destroys the OpenGL context and creates a new one, as phones do with apps in the background.
    bool recreateContext();
    SDL_Window* getHandle() const { return window; }

private:
    Window() = default;
    bool createContext();
    SDL_Window* window = nullptr;
    void* glContext = nullptr;
    bool redrawRequested = false;
};

} // namespace desktop
