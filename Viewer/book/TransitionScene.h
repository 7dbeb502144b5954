#pragma once

#include "engine/scene/Scene.h"

#include <functional>
#include <string>

namespace pagemoor {

/// What is seen between two pages, before the new one comes in with its effect: a still picture on white, so
/// that the new page is built when the old one is gone. It calls back in the frame after it was shown, again
/// and again until that does not fail, and knows no more.
class TransitionScene : public engine::Scene {
public:
    /// White, and nothing follows.
    TransitionScene();
    /// Without a picture it shows the screen as it was.
    TransitionScene(const std::string& picture, std::function<void()> next);

private:
    engine::Ptr<engine::Node> layer;
};

} // namespace pagemoor
