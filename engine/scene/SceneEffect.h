#pragma once

#include "engine/picture/Texture.h"
#include "engine/scene/Scene.h"

namespace engine {

class Renderer;

/// Draws a transition between two scenes. The old scene is a screenshot because it may already be deleted.
/// The new scene is drawn live.
class SceneEffect {
public:
    /// Takes the screenshot of the old scene. Must be called between two frames.
    explicit SceneEffect(Transition::Kind kind);

    /// Draws a frame of the transition instead of `scene.drawWithChildren`. `progress` increases from 0 to 1.
    void draw(Renderer& renderer, Node& scene, float progress);

private:
    Transition::Kind kind;
    Ptr<Texture> oldScene;
};

} // namespace engine
