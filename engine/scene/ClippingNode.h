#pragma once

#include "engine/scene/Node.h"

namespace engine {

/// Shows itself and its children only inside its content rectangle, and inside those of the clipping nodes
/// around it.
class ClippingNode : public Node {
public:
    void visit(Renderer& renderer, const Affine& parent) override;
};

} // namespace engine
