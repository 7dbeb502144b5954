#pragma once

#include "engine/scene/Scene.h"

#include <functional>
#include <string>

namespace pagemoor {

/// A still image on a white background, which is shown between two pages. This scene makes it possible to
/// delete the old page before the new page is built. In the frame after the image has appeared, the scene
/// calls a function that builds the new page. If this function throws an exception, it is called again every
/// 0.1 seconds.
class TransitionScene : public engine::Scene {
public:
    /// Creates an empty white scene. It is shown until another scene replaces it.
    TransitionScene();
    /// Shows an image file. If `picture` is empty, shows a screenshot of the old page instead.
    TransitionScene(const std::string& picture, std::function<void()> buildNextPage);

private:
    engine::Ptr<engine::Node> backgroundLayer;
};

} // namespace pagemoor
