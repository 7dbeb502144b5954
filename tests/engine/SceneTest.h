#pragma once

#include "engine/action/Actions.h"
#include "engine/scene/Director.h"
#include "engine/scene/Touch.h"

#include <gtest/gtest.h>

namespace engine {

/// A fixture with a running scene. The tests decide when frames run.
class SceneTest : public testing::Test {
protected:
    SceneTest() {
        Director::shared().setWindowSize({1000, 500});
        Director::shared().runScene(scene);
        runFrames(2, 0);
    }
    ~SceneTest() override {
        TouchDispatcher::shared().removeAllDelegates();
        Director::shared().end();
    }

    void runFrame(float dt = 0) { Director::shared().step(dt); }
    void runFrames(int count, float dt = 1 / 60.0f) {
        for (int i = 0; i < count; ++i) runFrame(dt);
    }
    Ptr<Node> addNode(Ptr<Node> node = make<Node>()) {
        scene->addChild(node);
        return node;
    }

    /// Nodes may write to the log until they are deleted, so it must be declared before the scene.
    std::vector<std::string> log;
    Ptr<Scene> scene = make<Scene>();
};

} // namespace engine
