#include "engine/draw/RenderTexture.h"

#include "engine/picture/GraphicsCard.h"

#include <GLES3/gl3.h>

namespace engine {

RenderTexture::RenderTexture(int width, int height) : Texture(width, height) { createFrameBuffers(); }

RenderTexture::~RenderTexture() {
    glDeleteFramebuffers(1, &frameBuffer);
    glDeleteFramebuffers(1, &multisampleFrameBuffer);
    glDeleteRenderbuffers(1, &multisampleBuffer);
}

void RenderTexture::createFrameBuffers() {
    glGenFramebuffers(1, &frameBuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, frameBuffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, getGlId(), 0);
    if (graphicsCard::hasOpenGles3()) { // OpenGL ES 2 does not support several samples per pixel
        glGenFramebuffers(1, &multisampleFrameBuffer);
        glBindFramebuffer(GL_FRAMEBUFFER, multisampleFrameBuffer);
        glGenRenderbuffers(1, &multisampleBuffer);
        glBindRenderbuffer(GL_RENDERBUFFER, multisampleBuffer);
        glRenderbufferStorageMultisample(GL_RENDERBUFFER, 4, GL_RGBA8, getPixelWidth(), getPixelHeight());
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, multisampleBuffer);
    }
    glDisable(GL_SCISSOR_TEST);
    glClearColor(0, 0, 0, 0);
    glClear(GL_COLOR_BUFFER_BIT);
    finishDrawing();
}

void RenderTexture::reload() {
    Texture::reload();
    createFrameBuffers();
}

void RenderTexture::finishDrawing() {
    if (multisampleBuffer) {
        glBindFramebuffer(GL_READ_FRAMEBUFFER, multisampleFrameBuffer);
        glBindFramebuffer(GL_DRAW_FRAMEBUFFER, frameBuffer);
        glDisable(GL_SCISSOR_TEST);
        int width = getPixelWidth(), height = getPixelHeight();
        glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
    }
    if (usesMipmaps()) {
        glBindTexture(GL_TEXTURE_2D, getGlId());
        glGenerateMipmap(GL_TEXTURE_2D);
    }
    markContentChanged();
}

void RenderTexture::copyContentTo(Texture& copy) {
    finishDrawing();
    glBindFramebuffer(GL_FRAMEBUFFER, frameBuffer);
    glBindTexture(GL_TEXTURE_2D, copy.getGlId());
    glCopyTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, 0, 0, getPixelWidth(), getPixelHeight());
    copy.markContentChanged();
}

Ptr<Image> RenderTexture::toImage() const { return toImage(0, 0, getPixelWidth(), getPixelHeight()); }

Ptr<Image> RenderTexture::toImage(int x, int y, int partWidth, int partHeight) const {
    std::vector<std::uint8_t> rgba(std::size_t(partWidth) * std::size_t(partHeight) * 4);
    glBindFramebuffer(GL_FRAMEBUFFER, frameBuffer);
    glReadPixels(x, y, partWidth, partHeight, GL_RGBA, GL_UNSIGNED_BYTE, rgba.data());
    for (std::size_t alpha = 3; alpha < rgba.size(); alpha += 4) rgba[alpha] = 255;
    return Image::fromPixels(partWidth, partHeight, std::move(rgba), false);
}

} // namespace engine
