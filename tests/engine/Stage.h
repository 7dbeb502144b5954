#pragma once

#include "engine/action/Actions.h"
#include "engine/scene/Director.h"
#include "engine/scene/Touch.h"

#include <gtest/gtest.h>

namespace engine {

/// A running scene, and frames at will.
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

    std::vector<std::string> log; ///< outlives the nodes that write to it
    Ptr<Scene> scene = make<Scene>();
};

} // namespace engine
