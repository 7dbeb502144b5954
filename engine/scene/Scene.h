#pragma once

#include "engine/scene/Node.h"

namespace engine {

/// The root of what is shown. The director runs one at a time.
class Scene : public Node {
public:
    Scene();
    /// Whether what the device itself shows behind the view comes through.
    virtual bool letsThrough() const { return false; }
};

/// The effect with which a scene takes the place of another. The old one is gone when it begins, and shown as
/// a picture; the new one runs from the beginning, but gets no new touches before the end.
struct Transition {
    enum Kind { None, PageTurnForward, PageTurnBackward, SlideFromRight, SlideFromLeft };
    Kind kind = None;
    float duration = 0.4f;
};

} // namespace engine
