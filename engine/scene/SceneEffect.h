#pragma once

#include "engine/picture/Texture.h"
#include "engine/scene/Scene.h"

namespace engine {

class Renderer;

/// Draws how one scene takes the place of another. The leaving scene is the picture that was last on the
/// screen, so it may be gone already; the coming one is drawn live.
class SceneEffect {
public:
    /// Takes the picture. Must be made between two frames.
    explicit SceneEffect(Transition::Kind kind);

    /// Takes the place of `scene.visit` in a frame; `progress` goes from 0 to 1.
    void draw(Renderer& renderer, Node& scene, float progress);

private:
    Transition::Kind kind;
    Ptr<Texture> leaving;
};

} // namespace engine
