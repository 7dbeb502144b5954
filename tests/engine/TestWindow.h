#pragma once

#include "engine/scene/Window.h"

namespace engine {

/// The one window of all tests: textures and programs live in its GL context, and a second one would not know
/// them. It stays open to the end, when the graphics driver would be taken for a leak without it.
inline Window& testWindow() {
    static Window& window = *Window::open("tests", {1000, 500}).release();
    return window;
}

} // namespace engine
