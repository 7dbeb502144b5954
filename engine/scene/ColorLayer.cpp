/*
 * Draws one filled rectangle from the colour, opacity and content size that the base node stores.
 */
#include "engine/scene/ColorLayer.h"

#include "engine/draw/Primitives.h"

namespace engine {

// The alpha of `color` becomes the opacity of the node.
ColorLayer::ColorLayer(Color4 color, Size size) {
    Node::setAnchorPoint({0.5f, 0.5f});
    setIgnoresAnchorForPosition(true);
    Node::setContentSize(size);
    Node::setColor({color.r, color.g, color.b});
    Node::setOpacity(color.a);
}

void ColorLayer::draw(Renderer& renderer, const Affine& toScreen) {
    if (getOpacity() == 0) return;
    primitives::fillRectangle(renderer, toScreen, {{}, getContentSize()}, {getColor(), getOpacity()});
}

} // namespace engine
