#include "engine/scene/ClippingNode.h"

#include "engine/draw/Renderer.h"

namespace engine {

void ClippingNode::visit(Renderer& renderer, const Affine& parent) {
    renderer.pushClip((parent * nodeToParent())(Rect({}, getContentSize())));
    Node::visit(renderer, parent);
    renderer.popClip();
}

} // namespace engine
