#pragma once

#include "engine/Image.h"
#include "engine/Renderer.h"
#include "engine/Window.h"
#include "tests/engine/Stage.h"

namespace engine {

/// A stage that draws for real: 1000 x 500 pixels, one for each point.
class PictureStage : public Stage {
protected:
    /// One window for all tests, as in the program.
    static Window& window() {
        static std::unique_ptr<Window> window = Window::open("tests", {1000, 500});
        return *window;
    }
    PictureStage() { window(); }

    Ptr<Image> draw() {
        frame();
        Director::shared().draw();
        return Renderer::shared().capture();
    }
};

} // namespace engine
