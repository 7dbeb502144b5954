#pragma once

#include "engine/system/Basics.h"

#include <memory>
#include <string>

struct SDL_Window;

namespace engine {

/// The one window and its GL context. With `SDL_VIDEODRIVER=offscreen` there is nothing to see, but all is
/// drawn. Its events are SDL's; whoever polls them turns them into touches and keys.
class Window {
public:
    /// Null, with a line in the log, when there is no display or no GL.
    static std::unique_ptr<Window> open(const std::string& title, Size size);
    ~Window();
    Window(const Window&) = delete;
    Window& operator=(const Window&) = delete;

    /// Whether there is somebody to see it.
    bool isOnScreen() const;
    /// In pixels, which may be finer than the units of mouse events.
    Size getFrameSize() const;
    void setSize(Size size);
    /// Shows the last whole frame, if it does not yet.
    void swap();
    /// Something lay above it, so the next swap shows the frame again.
    void setUncovered() { uncovered = true; }
    /// Throws the context away and makes a new one, as phones do to apps in the background.
    bool loseContext();
    SDL_Window* getHandle() const { return window; }

private:
    Window() = default;
    bool makeContext();
    SDL_Window* window = nullptr;
    void* context = nullptr;
    bool uncovered = false;
};

} // namespace engine
