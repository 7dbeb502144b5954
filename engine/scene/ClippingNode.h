#pragma once

#include "engine/scene/Node.h"

namespace engine {

/// A node that draws itself and its children only inside its content rectangle. Nested clipping nodes draw
/// only inside the intersection of their rectangles.
class ClippingNode : public Node {
public:
    void drawWithChildren(Renderer& renderer, const Affine& parent) override;
};

} // namespace engine
