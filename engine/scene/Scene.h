#pragma once

#include "engine/scene/Node.h"

namespace engine {

/// The root node of a scene graph, for example of a page. The director runs one scene at a time.
class Scene : public Node {
public:
    Scene();
    /// Returns whether content behind the scene, for example a video or the camera image, is visible through
    /// it.
    virtual bool isTransparent() const { return false; }
};

/// The effect with which a new scene replaces the old one. The old scene has already ended when the effect
/// begins, and only its image is shown. The new scene runs during the effect, but receives no new touches.
struct Transition {
    enum Kind { None, PageTurnForward, PageTurnBackward, SlideFromRight, SlideFromLeft };
    Kind kind = None;
    float duration = 0.4f;
};

} // namespace engine
