#pragma once

#include "engine/scene/Node.h"

namespace engine {

/// A filled rectangle, positioned by its lower left corner. Its colour and opacity do not affect its
/// children.
class ColorLayer : public Node {
public:
    ColorLayer(Color4 color, Size size);

    void draw(Renderer& renderer, const Affine& toScreen) override;
};

} // namespace engine
