/*
 * Keeps images as GL textures and builds them again in a new context. Pixels arrive as a
 * `TextureUpload`, which `finishUpload` brings to the card, or the texture is allocated empty and
 * filled through `upload`. The constructors enter the object in a shared set of plain pointers and
 * the destructor takes it out, so that `reloadAll` reaches every living texture without keeping it
 * alive.
 */
#include "engine/picture/Texture.h"

#include "engine/picture/GraphicsCard.h"
#include "engine/picture/TextureUpload.h"

#include <GLES2/gl2.h>

#include <algorithm>
#include <limits>
#include <unordered_set>

namespace engine {

namespace {

std::unordered_set<Texture*>& getAllTextures() {
    static auto& textures = *new std::unordered_set<Texture*>; // never deleted, to outlive all textures
    return textures;
}

// Copies the pixels, because `TextureUpload` multiplies its own by alpha and frees them after use.
// The image must stay unchanged, since `reload` may upload it again.
TextureUpload copy(const Image& image) {
    const auto pixels = image.getPixels();
    return {{pixels.begin(), pixels.end()}, image.getWidth(), image.getHeight(), image.getSize()};
}

} // namespace

Texture::Texture(int width, int height, bool hasAlpha)
    : width(std::clamp(width, 1, graphicsCard::getMaxTextureSide())),
      height(std::clamp(height, 1, graphicsCard::getMaxTextureSide())), size{float(this->width),
                                                                             float(this->height)},
      hasAlphaChannel(hasAlpha) {
    getAllTextures().insert(this);
    allocate();
}

Texture::Texture(TextureUpload upload, std::string path) : path(std::move(path)) {
    getAllTextures().insert(this);
    finishUpload(std::move(upload));
}

Texture::~Texture() {
    getAllTextures().erase(this);
    glDeleteTextures(1, &glId);
}

Ptr<Texture> Texture::fromImage(Ptr<Image> image) {
    if (!image) return nullptr;
    auto texture = fromPreloadedImage(copy(*image), "");
    texture->image = std::move(image);
    return texture;
}

Ptr<Texture> Texture::fromFile(std::string path) {
    const auto image = Image::load(path);
    if (!image) return nullptr;
    const int width = image->getWidth(), height = image->getHeight();
    return fromPreloadedImage({image->takePixels(), width, height, image->getSize()}, std::move(path));
}

Ptr<Texture> Texture::fromPreloadedImage(TextureUpload upload, std::string path) {
    return Ptr<Texture>::adopt(new Texture(std::move(upload), std::move(path)));
}

void Texture::markContentChanged() {
    // Shared by all textures, so that no number is given out twice. The first one is 1.
    static std::uint64_t latest = 0;
    contentVersion = ++latest;
}

void Texture::finishUpload(TextureUpload upload) {
    upload.upload();
    glId = upload.getGlId();
    // The size is read after the upload, which may have dropped levels that are too large for the
    // card. With a limit of 2048, an image 4096 pixels wide gets a `width` of 2048, while `size`
    // keeps its value.
    width = upload.getWidth();
    height = upload.getHeight();
    size = upload.getSize();
    hasMipmaps = true;
    markContentChanged();
}

void Texture::allocate(int mipmapLevels) {
    glId = graphicsCard::createTexture(width, height, mipmapLevels, hasAlphaChannel);
    hasMipmaps = false;
    markContentChanged();
}

void Texture::upload(const Raster& pixels, int mipmapLevel) {
    glBindTexture(GL_TEXTURE_2D, glId);
    glTexSubImage2D(GL_TEXTURE_2D, mipmapLevel, pixels.left, pixels.top, pixels.width, pixels.height, GL_RGBA,
                    GL_UNSIGNED_BYTE, pixels.rgba.data());
    markContentChanged();
}

// `rgba` must hold width * height * 4 bytes, because GL reads that many without knowing the length
// of the span.
void Texture::uploadPremultipliedPixels(std::span<const std::uint8_t> rgba) {
    glBindTexture(GL_TEXTURE_2D, glId);
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, rgba.data());
    markContentChanged();
}

void Texture::enableMipmaps() {
    if (antiAliased || graphicsCard::countMipmapLevels(width, height) == 1) return;
    antiAliased = true;
    if (!hasMipmaps) createMipmaps();
    markContentChanged();
    glBindTexture(GL_TEXTURE_2D, glId);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_LINEAR);
}

void Texture::measureImageDistance(const std::vector<Rect>& sheet) {
    // Several names can stand for the same image.
    for (const Rect& image : sheet)
        if (std::ranges::find(images, image) == images.end()) images.push_back(image);
    std::ranges::sort(images, {}, &Rect::minX);
    imageDistance = std::numeric_limits<float>::max();
    // The images are sorted by their left edge, so once the horizontal gap reaches the best
    // distance, no later `b` can be nearer. The distance is the larger of the horizontal and
    // vertical gaps, or 0 for overlapping images: x from 0 to 10 and from 14 to 20 in the same
    // rows give 4.
    for (auto a = images.begin(); a != images.end(); ++a)
        for (auto b = a + 1; b != images.end() && b->minX() - a->maxX() < imageDistance; ++b)
            imageDistance = std::min(imageDistance, std::max({0.0f, b->minX() - a->maxX(),
                                                              b->minY() - a->maxY(), a->minY() - b->maxY()}));
    imageDistance *= float(width) / size.width; // the texture can be smaller than its file
}

void Texture::createMipmaps() {
    glBindTexture(GL_TEXTURE_2D, glId);
    glGenerateMipmap(GL_TEXTURE_2D);
}

void Texture::reload() {
    const auto source = path.empty() ? image : Image::load(path);
    if (source)
        finishUpload(copy(*source));
    else
        allocate();
    // The filter was a setting of the lost GL texture and must be set again. The flag is cleared
    // first, because `enableMipmaps` returns at once while it is set.
    if (std::exchange(antiAliased, false)) enableMipmaps();
}

void Texture::reloadAll() {
    for (Texture* texture : getAllTextures()) texture->reload();
}

} // namespace engine
