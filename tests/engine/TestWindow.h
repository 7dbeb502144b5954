#pragma once

#include "desktop/Window.h"

namespace engine {

/// Returns the window that all tests share. Textures and programs belong to the graphics context of this
/// window, so they would not work in a second one. The window is never closed, because otherwise the leak
/// check would report the graphics driver.
inline desktop::Window& getTestWindow() {
    static auto& window = *desktop::Window::open("tests", {1000, 500}).release();
    return window;
}

} // namespace engine
