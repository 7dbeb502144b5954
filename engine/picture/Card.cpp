#include "engine/picture/Card.h"

#include <GLES2/gl2.h>

#include <algorithm>
#include <bit>
#include <cstring>

namespace engine::card {

bool fits(int width, int height) {
    int largest = 0;
    glGetIntegerv(GL_MAX_TEXTURE_SIZE, &largest);
    return largest == 0 || std::max(width, height) <= largest;
}

bool canShrink(int width, int height) {
    if (std::has_single_bit(unsigned(width)) && std::has_single_bit(unsigned(height))) return true;
    static const bool anySize = [] {
        auto* version = reinterpret_cast<const char*>(glGetString(GL_VERSION));
        auto* extensions = reinterpret_cast<const char*>(glGetString(GL_EXTENSIONS));
        return (version && std::strstr(version, "OpenGL ES 3")) ||
               (extensions && std::strstr(extensions, "GL_OES_texture_npot"));
    }();
    return anySize;
}

unsigned makeTexture(int width, int height, const std::uint8_t* pixels) {
    unsigned name = 0;
    glGenTextures(1, &name);
    glBindTexture(GL_TEXTURE_2D, name);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
    return name;
}

} // namespace engine::card
