/*
 * Creates and deletes OpenGL textures and answers what the graphics driver can do. When Mesa
 * renders on the processor, a dropped texture of middling size goes into a short queue, from which
 * a later texture of equal size takes its name and storage. All functions but the last call
 * OpenGL, so they need a current context. Driver answers held in static variables are asked for
 * once and stay for the whole run.
 */
#include "engine/picture/Card.h"

#include <GLES2/gl2.h>

#include <algorithm>
#include <bit>
#include <cstring>
#include <deque>
#include <string_view>

namespace engine::card {

namespace {

/// Without a card, textures lie in memory of the program, and fresh memory takes longer than all pixels of a
/// page. So the next one of the same size takes the place of one that is gone.
struct Spare {
    unsigned name;
    int width, height;
};
constexpr std::size_t mostSpares = 4;
constexpr int leastPixels = 512 * 512, mostPixels = 2048 * 2048;

std::deque<Spare>& spares() {
    static auto& all = *new std::deque<Spare>; // outlives the last texture
    return all;
}

// Returns 0 if no size matches exactly, which is unambiguous because glGenTextures never hands out
// 0. The entry is removed, so two textures cannot share a name.
unsigned takeSpare(int width, int height) {
    auto spare = std::ranges::find_if(
        spares(), [&](const Spare& each) { return each.width == width && each.height == height; });
    if (spare == spares().end()) return 0;
    const unsigned name = spare->name;
    spares().erase(spare);
    return name;
}

} // namespace

bool isPlayedByProcessor() {
    static const bool isPlayed = [] {
        const auto* name = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
        const std::string_view renderer = name ? name : "";
        return renderer.find("llvmpipe") != renderer.npos || renderer.find("softpipe") != renderer.npos;
    }();
    return isPlayed;
}

// If the query writes nothing, the limit stays 0 and every size is accepted.
bool fits(int width, int height) {
    int largest = 0;
    glGetIntegerv(GL_MAX_TEXTURE_SIZE, &largest);
    return largest == 0 || std::max(width, height) <= largest;
}

// 512 x 256 passes at once, while 640 x 480 needs OpenGL ES 3 or the extension.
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

unsigned makeTexture(int width, int height, const std::uint8_t* pixels, bool hasAlpha) {
    // Without pixels there is nothing to overwrite a spare's old picture with, so a new texture is
    // made.
    unsigned name = pixels && isPlayedByProcessor() ? takeSpare(width, height) : 0;
    const bool isFresh = name == 0;
    if (isFresh) glGenTextures(1, &name);
    glBindTexture(GL_TEXTURE_2D, name);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    const GLenum kind = hasAlpha ? GL_RGBA : GL_RGB;
    if (isFresh)
        glTexImage2D(GL_TEXTURE_2D, 0, int(kind), width, height, 0, kind, GL_UNSIGNED_BYTE, pixels);
    else
        glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
    return name;
}

void dropTexture(unsigned name, int width, int height) {
    const int pixels = width * height;
    if (isPlayedByProcessor() && pixels >= leastPixels && pixels <= mostPixels) {
        spares().push_back({name, width, height});
        // A fifth spare pushes out the oldest, whose name is then deleted instead.
        if (spares().size() <= mostSpares) return;
        name = spares().front().name;
        spares().pop_front();
    }
    glDeleteTextures(1, &name);
}

// Deletes nothing in OpenGL, which suits a lost context, whose names are void.
void forgetTextures() { spares().clear(); }

} // namespace engine::card
