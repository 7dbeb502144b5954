#include "engine/picture/GraphicsCard.h"

#include "engine/picture/Image.h"

#include <GLES2/gl2.h>

#include <algorithm>
#include <bit>
#include <cstring>

namespace engine::graphicsCard {

namespace {

bool hasMipmapsForAnySize() {
    static const bool shrinks = [] {
        auto* extensions = reinterpret_cast<const char*>(glGetString(GL_EXTENSIONS));
        return hasOpenGles3() || (extensions && std::strstr(extensions, "GL_OES_texture_npot"));
    }();
    return shrinks;
}

} // namespace

int getMaxTextureSide() {
    int side = Image::maxSide; // stays unchanged if there is no graphics context
    glGetIntegerv(GL_MAX_TEXTURE_SIZE, &side);
    return std::min(side, Image::maxSide);
}

bool hasOpenGles3() {
    static const bool is = [] {
        auto* version = reinterpret_cast<const char*>(glGetString(GL_VERSION));
        return version && std::strstr(version, "OpenGL ES 3");
    }();
    return is;
}

int countMipmapLevels(int width, int height) {
    const auto w = unsigned(width), h = unsigned(height);
    const bool shrinks = (std::has_single_bit(w) && std::has_single_bit(h)) || hasMipmapsForAnySize();
    return shrinks ? std::bit_width(std::max(w, h)) : 1;
}

unsigned createTexture(int width, int height, int mipmapLevels, bool hasAlpha) {
    unsigned glId = 0;
    glGenTextures(1, &glId);
    glBindTexture(GL_TEXTURE_2D, glId);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    // The filter must be set first, because some drivers reserve memory for all mipmap levels only if the
    // filter uses them.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER,
                    mipmapLevels > 1 ? GL_LINEAR_MIPMAP_LINEAR : GL_LINEAR);
    const GLenum kind = hasAlpha ? GL_RGBA : GL_RGB;
    for (int size = 0; size < mipmapLevels; ++size)
        glTexImage2D(GL_TEXTURE_2D, size, int(kind), std::max(width >> size, 1), std::max(height >> size, 1),
                     0, kind, GL_UNSIGNED_BYTE, nullptr);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    return glId;
}

} // namespace engine::graphicsCard
