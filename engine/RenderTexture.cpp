/*
 * Draws nodes into a texture through a framebuffer and reads the result back as an image. Every
 * use of the canvas pushes its framebuffer as the renderer's target and pops it afterwards, so the
 * two calls must stay paired.
 */
#include "engine/RenderTexture.h"

#include "engine/Node.h"
#include "engine/Renderer.h"

#include <GLES2/gl2.h>

namespace engine {

/// The texture that is drawn into. It takes the canvas along through a lost context.
class RenderTexture::Canvas : public Texture {
public:
    Canvas(int width, int height) : Texture(width, height) { attach(); }
    ~Canvas() override { glDeleteFramebuffers(1, &frameBuffer); }

    void open() { Renderer::shared().pushTarget(frameBuffer, getContentSize()); }
    void close() { Renderer::shared().popTarget(); }

private:
    void attach() {
        glGenFramebuffers(1, &frameBuffer);
        // Attaching and clearing act on the bound framebuffer, so the target is opened first.
        open();
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, getName(), 0);
        glClearColor(0, 0, 0, 0);
        glClear(GL_COLOR_BUFFER_BIT);
        close();
    }
    void reload() override {
        // The texture comes first, because `attach` ties its name to a new framebuffer and clears
        // it.
        Texture::reload();
        attach();
    }

    unsigned frameBuffer = 0;
};

RenderTexture::RenderTexture(int width, int height) : canvas(new Canvas(width, height)) {}
RenderTexture::~RenderTexture() = default;

void RenderTexture::draw(Node& node) {
    canvas->open();
    node.visit(Renderer::shared(), {});
    canvas->close();
}

Ptr<Texture> RenderTexture::getTexture() const { return canvas; }

Ptr<Image> RenderTexture::toImage() const {
    int width = canvas->getPixelWidth(), height = canvas->getPixelHeight();
    std::vector<std::uint8_t> rgba(std::size_t(width) * std::size_t(height) * 4);
    canvas->open();
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, rgba.data());
    canvas->close();
    // Divides the colours by their alpha, rounding down: 64 at alpha 128 becomes 127. The inner
    // loop does not run at alpha 0, which avoids dividing by it.
    for (std::size_t i = 0; i < rgba.size(); i += 4)
        for (std::size_t channel = i; rgba[i + 3] && channel < i + 3; ++channel)
            rgba[channel] = std::uint8_t(std::min(255, rgba[channel] * 255 / rgba[i + 3]));
    return Image::fromPixels(width, height, std::move(rgba));
}

} // namespace engine
