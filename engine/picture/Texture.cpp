#include "engine/picture/Texture.h"

#include "engine/picture/PictureFile.h"
#include "engine/picture/Premultiply.h"
#include "utility/Log.h"

#include <GLES2/gl2.h>

#include <bit>
#include <cstring>
#include <unordered_set>

namespace engine {

namespace {

std::unordered_set<Texture*>& livingTextures() {
    static auto& textures = *new std::unordered_set<Texture*>; // outlives the last texture
    return textures;
}

/// The oldest cards shrink only pictures whose sides are powers of two.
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

bool fits(int width, int height, std::string_view name) {
    int largest = 0;
    glGetIntegerv(GL_MAX_TEXTURE_SIZE, &largest);
    if (largest == 0 || std::max(width, height) <= largest) return true;
    kiv::util::log::Log::WriteError("Picture too large for this screen: " + std::string(name));
    return false;
}

} // namespace

Texture::Texture(int width, int height)
    : width(std::clamp(width, 1, Image::maxSide)), height(std::clamp(height, 1, Image::maxSide)) {
    livingTextures().insert(this);
    allocate();
}

Texture::~Texture() {
    livingTextures().erase(this);
    glDeleteTextures(1, &name);
}

Ptr<Texture> Texture::fromImage(Ptr<Image> image) {
    if (!image || !fits(image->getWidth(), image->getHeight(), "made from pixels")) return nullptr;
    auto texture = Ptr<Texture>::adopt(new Texture(image->getWidth(), image->getHeight()));
    texture->take(*image);
    texture->image = std::move(image);
    return texture;
}

Ptr<Texture> Texture::fromFile(std::string path) {
    auto image = Image::load(path);
    if (!image || !fits(image->getWidth(), image->getHeight(), path)) return nullptr;
    auto texture = Ptr<Texture>::adopt(new Texture(image->getWidth(), image->getHeight()));
    texture->take(*image);
    texture->path = std::move(path);
    return texture;
}

Ptr<Texture> Texture::fromPicture(const PictureFile& picture, std::string path) {
    if (!fits(picture.width, picture.height, path)) return nullptr;
    auto texture = Ptr<Texture>::adopt(new Texture(picture.width, picture.height));
    texture->size = {float(picture.fullWidth), float(picture.fullHeight)};
    texture->fill(picture.pixels, 0, 0, picture.width);
    texture->path = std::move(path);
    return texture;
}

void Texture::take(const Image& image) {
    size = image.getSize();
    upload(image.getPixels());
}

void Texture::allocate() {
    glGenTextures(1, &name);
    glBindTexture(GL_TEXTURE_2D, name);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
}

void Texture::upload(std::span<const std::uint8_t> rgba, int left, int top, int columns) {
    std::vector<std::uint8_t> multiplied(rgba.begin(), rgba.end());
    premultiply(multiplied);
    fill(multiplied, left, top, columns);
}

void Texture::fill(std::span<const std::uint8_t> multiplied, int left, int top, int columns) {
    glBindTexture(GL_TEXTURE_2D, name);
    glTexSubImage2D(GL_TEXTURE_2D, 0, left, top, columns, int(multiplied.size()) / columns / 4, GL_RGBA,
                    GL_UNSIGNED_BYTE, multiplied.data());
    if (mipmaps) glGenerateMipmap(GL_TEXTURE_2D);
}

void Texture::uploadOpaque(std::span<const std::uint8_t> rgba) {
    glBindTexture(GL_TEXTURE_2D, name);
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, rgba.data());
}

void Texture::setAntiAlias() {
    if (mipmaps || !canShrink(width, height)) return;
    mipmaps = true;
    glBindTexture(GL_TEXTURE_2D, name);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_LINEAR);
    glGenerateMipmap(GL_TEXTURE_2D);
}

void Texture::reload() {
    auto source = path.empty() ? image : Image::load(path);
    if (source) {
        width = source->getWidth();
        height = source->getHeight();
    }
    allocate();
    if (source) take(*source);
    if (std::exchange(mipmaps, false)) setAntiAlias();
}

void Texture::reloadAll() {
    for (Texture* texture : livingTextures()) texture->reload();
}

} // namespace engine
