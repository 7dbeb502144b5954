#pragma once

#include "engine/Node.h"

namespace engine {

/// The root of what is shown. The director runs one at a time, and two during an effect.
class Scene : public Node {
public:
    Scene();
};

/// The effect with which a scene takes the place of another.
struct Transition {
    enum Kind { None, PageTurnForward, PageTurnBackward, SlideFromRight, SlideFromLeft };
    Kind kind = None;
    float duration = 0.4f;
};

} // namespace engine
