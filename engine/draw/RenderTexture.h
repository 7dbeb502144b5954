#pragma once

#include "engine/picture/Texture.h"

namespace engine {

/// A texture that can be drawn into (see `Node::drawInto`). It is transparent at first, and again after a
/// lost GL context. Edges are anti-aliased if the graphics card supports this.
class RenderTexture : public Texture {
public:
    RenderTexture(int width, int height);
    ~RenderTexture() override;

    /// Returns the content on a black background.
    Ptr<Image> toImage() const;
    /// Returns a part of the content on a black background. `x` and `y` are the distances from the upper left
    /// corner in pixels. The part must lie inside the texture.
    Ptr<Image> toImage(int x, int y, int partWidth, int partHeight) const;

    // --- Called by the renderer
    /// Returns the GL id of the frame buffer to draw into.
    unsigned getFrameBuffer() const { return multisampleBuffer ? multisampleFrameBuffer : frameBuffer; }
    /// Copies the drawn content into the texture. Must be called after drawing.
    void finishDrawing();
    /// Copies the drawn content into another texture of the same size.
    void copyContentTo(Texture& copy);

private:
    void createFrameBuffers();
    void reload() override;

    unsigned frameBuffer = 0;
    // Buffers for drawing with several samples per pixel, or 0 if the graphics card does not support this.
    unsigned multisampleFrameBuffer = 0, multisampleBuffer = 0;
};

} // namespace engine
