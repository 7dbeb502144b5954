#pragma once

#include "engine/Window.h"

namespace engine {

/// The one window of all tests: textures and programs live in its GL context, and a second one would not know
/// them.
inline Window& testWindow() {
    static std::unique_ptr<Window> window = Window::open("tests", {1000, 500});
    return *window;
}

} // namespace engine
