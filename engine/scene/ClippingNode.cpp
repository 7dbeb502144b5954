/*
 * Wraps the inherited drawing in a clip rectangle; each `pushClip` needs its `popClip` after the
 * children are drawn.
 */
#include "engine/scene/ClippingNode.h"

#include "engine/draw/Renderer.h"

namespace engine {

void ClippingNode::drawWithChildren(Renderer& renderer, const Affine& parent) {
    renderer.pushClip((parent * getTransformToParent())(Rect({}, getContentSize())));
    Node::drawWithChildren(renderer, parent);
    renderer.popClip();
}

} // namespace engine
