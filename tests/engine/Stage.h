#pragma once

#include "engine/action/Actions.h"
#include "engine/scene/Director.h"
#include "engine/scene/Touch.h"

#include <gtest/gtest.h>

namespace engine {

/// A fixture with a running scene. The tests decide when frames run.
class Stage : public testing::Test {
protected:
    Stage() {
        Director::shared().setFrameSize({1000, 500});
        Director::shared().runScene(scene);
        frames(2, 0);
    }
    ~Stage() override {
        TouchDispatcher::shared().removeAllDelegates();
        Director::shared().end();
    }

    void frame(float dt = 0) { Director::shared().step(dt); }
    void frames(int count, float dt = 1 / 60.0f) {
        for (int i = 0; i < count; ++i) frame(dt);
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
