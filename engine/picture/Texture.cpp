#include "engine/picture/Texture.h"

#include "engine/picture/Card.h"
#include "engine/picture/PictureFile.h"
#include "engine/picture/Premultiply.h"
#include "utility/Log.h"

#include <GLES2/gl2.h>

#include <unordered_set>

namespace engine {

namespace {

std::unordered_set<Texture*>& livingTextures() {
    static auto& textures = *new std::unordered_set<Texture*>; // outlives the last texture
    return textures;
}

/// Those that came with smaller copies, for which nobody has asked yet.
std::unordered_set<Texture*>& readyToShrink() {
    static auto& textures = *new std::unordered_set<Texture*>;
    return textures;
}

bool fits(int width, int height, std::string_view name) {
    if (card::fits(width, height)) return true;
    kiv::util::log::Log::WriteError("Picture too large for this screen: " + std::string(name));
    return false;
}

/// A texture that is made with its pixels need not be cleared first.
PictureFile bringToCard(const Image& image) {
    PictureFile picture;
    picture.pixels.assign(image.getPixels().begin(), image.getPixels().end());
    premultiply(picture.pixels);
    picture.width = image.getWidth();
    picture.height = image.getHeight();
    picture.fullWidth = int(image.getSize().width);
    picture.fullHeight = int(image.getSize().height);
    picture.bringToCard(false);
    return picture;
}

} // namespace

Texture::Texture(int width, int height, bool hasAlpha)
    : width(std::clamp(width, 1, Image::maxSide)), height(std::clamp(height, 1, Image::maxSide)),
      alpha(hasAlpha) {
    livingTextures().insert(this);
    allocate();
}

Texture::Texture(const PictureFile& picture, std::string path)
    : path(std::move(path)), name(picture.onCard), width(picture.width),
      height(picture.height), size{float(picture.fullWidth), float(picture.fullHeight)} {
    livingTextures().insert(this);
    if (picture.hasSmallerCopies) readyToShrink().insert(this);
}

Texture::~Texture() {
    livingTextures().erase(this);
    readyToShrink().erase(this);
    if (alpha)
        card::dropTexture(name, width, height);
    else
        glDeleteTextures(1, &name);
}

Ptr<Texture> Texture::fromImage(Ptr<Image> image) {
    if (!image || !fits(image->getWidth(), image->getHeight(), "made from pixels")) return nullptr;
    auto texture = Ptr<Texture>::adopt(new Texture(bringToCard(*image), ""));
    texture->image = std::move(image);
    return texture;
}

Ptr<Texture> Texture::fromFile(std::string path) {
    auto image = Image::load(path);
    if (!image || !fits(image->getWidth(), image->getHeight(), path)) return nullptr;
    return Ptr<Texture>::adopt(new Texture(bringToCard(*image), std::move(path)));
}

Ptr<Texture> Texture::fromPicture(const PictureFile& picture, std::string path) {
    return picture.onCard ? Ptr<Texture>::adopt(new Texture(picture, std::move(path))) : nullptr;
}

void Texture::allocate() {
    name = card::makeTexture(width, height, nullptr, alpha);
    readyToShrink().erase(this);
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
    if (mipmaps || !card::canShrink(width, height)) return;
    mipmaps = true;
    glBindTexture(GL_TEXTURE_2D, name);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_LINEAR);
    if (!readyToShrink().erase(this)) glGenerateMipmap(GL_TEXTURE_2D);
}

void Texture::reload() {
    auto source = path.empty() ? image : Image::load(path);
    if (source) {
        width = source->getWidth();
        height = source->getHeight();
    }
    allocate();
    if (source) {
        size = source->getSize();
        upload(source->getPixels());
    }
    if (std::exchange(mipmaps, false)) setAntiAlias();
}

void Texture::reloadAll() {
    card::forgetTextures();
    for (Texture* texture : livingTextures()) texture->reload();
}

} // namespace engine
