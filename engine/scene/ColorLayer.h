#pragma once

#include "engine/scene/Node.h"

namespace engine {

/// A filled rectangle, placed by its lower left corner. Colour and opacity are those of the fill alone.
class ColorLayer : public Node {
public:
    ColorLayer(Color4 color, Size size);

    void draw(Renderer& renderer, const Affine& toScreen) override;
};

} // namespace engine
