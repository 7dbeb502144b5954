#pragma once

#include "engine/draw/Renderer.h"
#include "engine/picture/Image.h"
#include "tests/engine/SceneTest.h"
#include "tests/engine/TestWindow.h"

namespace engine {

/// A fixture that also draws the scene. The frame has 1000 x 500 pixels, and each point is one pixel.
class DrawnSceneTest : public SceneTest {
protected:
    DrawnSceneTest() { getTestWindow(); }

    Ptr<Image> draw() {
        runFrame();
        Director::shared().draw();
        return Renderer::shared().capture();
    }
};

} // namespace engine
