#pragma once

#include "engine/picture/Texture.h"

namespace engine {

/// A texture to draw into (`Node::drawInto`), transparent at first, with smooth edges where the card has
/// them. After a lost context it is empty again.
class RenderTexture : public Texture {
public:
    RenderTexture(int width, int height);
    ~RenderTexture() override;

    /// What was drawn, on black.
    Ptr<Image> toImage() const;
    /// A part in pixels from the top left, which must lie inside.
    Ptr<Image> toImage(int x, int y, int partWidth, int partHeight) const;

    // --- For the renderer
    /// The GL name of what is drawn into.
    unsigned getFrameBuffer() const { return samples ? samplesFrameBuffer : frameBuffer; }
    /// Brings what was drawn into the texture.
    void resolve();
    /// The same into another one of the same size.
    void copyTo(Texture& copy);

private:
    void attach();
    void reload() override;

    unsigned frameBuffer = 0;
    // Where drawing goes first when a pixel has several samples.
    unsigned samplesFrameBuffer = 0, samples = 0;
};

} // namespace engine
