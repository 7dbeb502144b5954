#pragma once

#include "engine/picture/Texture.h"

namespace engine {

class Node;
struct View;

/// A texture to draw into, transparent at first, with smooth edges where the card has them. After a lost
/// context it is empty again.
class RenderTexture : public Texture {
public:
    RenderTexture(int width, int height);
    ~RenderTexture() override;

    /// Draws over what is there. The lower left corner is the origin of the node's parent, and a pixel a
    /// point.
    void draw(Node& node);
    /// The same as a window of that view would show it.
    void draw(Node& node, const View& view);

    Ptr<Image> toImage() const;
    /// A part in pixels from the top left, which must lie inside.
    Ptr<Image> toImage(int x, int y, int partWidth, int partHeight) const;

    // --- For the renderer
    /// The GL name of what is drawn into.
    unsigned getFrameBuffer() const { return samples ? samplesFrameBuffer : frameBuffer; }
    /// Brings what was drawn into the texture.
    void resolve() const;
    /// The same into another one of the same size.
    void copyTo(const Texture& copy) const;

private:
    void attach();
    void reload() override;

    unsigned frameBuffer = 0;
    // Where drawing goes first when a pixel has several samples.
    unsigned samplesFrameBuffer = 0, samples = 0;
};

} // namespace engine
