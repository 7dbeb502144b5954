#pragma once

#include "engine/draw/Renderer.h"
#include "engine/picture/Image.h"
#include "tests/engine/Stage.h"
#include "tests/engine/TestWindow.h"

namespace engine {

/// A stage that draws for real: 1000 x 500 pixels, one for each point.
class PictureStage : public Stage {
protected:
    PictureStage() { testWindow(); }

    Ptr<Image> draw() {
        frame();
        Director::shared().draw();
        return Renderer::shared().capture();
    }
};

} // namespace engine
