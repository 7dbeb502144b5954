#pragma once

#include "engine/Texture.h"

namespace engine {

class Node;

/// A canvas off the screen, transparent at first, a pixel for a design point. Its picture is upright, like
/// every texture's. After a lost context it is empty.
class RenderTexture : public kiv::util::IPtr {
public:
    RenderTexture(int width, int height);
    ~RenderTexture() override;

    /// Draws over what is there, with the canvas as the node's parent: its lower left corner is the origin.
    void draw(Node& node);

    Ptr<Texture> getTexture() const;
    Ptr<Image> toImage() const;

private:
    class Canvas;
    Ptr<Canvas> canvas;
};

} // namespace engine
