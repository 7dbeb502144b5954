#pragma once

#include "engine/picture/Image.h"
#include "engine/system/Basics.h"

namespace engine {

class TextureUpload;
struct Raster;

/// An image on the graphics card. Its first row is the top, and its colours are multiplied by alpha. One
/// pixel of the image file corresponds to one design point. After a lost GL context, the texture is restored
/// automatically.
class Texture : public kiv::util::IPtr {
public:
    /// Creates a texture from an image. The texture keeps the image, to upload it again after a lost GL
    /// context. Returns null if the image is null.
    static Ptr<Texture> fromImage(Ptr<Image> image);
    /// Creates a texture from an image file. The file is read again after a lost GL context. Returns null if
    /// the file cannot be used. `TextureCache::load` is usually the better choice.
    static Ptr<Texture> fromFile(std::string path);
    /// Creates a texture from a preloaded image, and uploads the part that is not on the graphics card yet.
    /// The file is read again after a lost GL context.
    static Ptr<Texture> fromPreloadedImage(TextureUpload upload, std::string path);
    ~Texture() override;
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    int getPixelWidth() const { return width; }
    int getPixelHeight() const { return height; }
    Size getContentSize() const { return size; }

    /// Draws the texture from smaller copies (mipmaps) when it is much reduced, because it would flicker
    /// otherwise. Sprites call this function automatically when they are reduced.
    void enableMipmaps();
    bool usesMipmaps() const { return antiAliased; }

    /// Adds the images of a sprite sheet that uses this texture, and measures the smallest distance between
    /// any two images. `sheet` contains the rectangles of the images. The renderer can then draw reduced
    /// images up to their edges without mixing in neighbours.
    void measureImageDistance(const std::vector<Rect>& sheet);
    /// Returns the distance in texels, or 0 if it was not measured.
    float getImageDistance() const { return imageDistance; }

    /// Returns the image from which the texture was created. If necessary, its file is read again. Returns
    /// null if there is no such image or file.
    Ptr<Image> readImage() const { return image || path.empty() ? image : Image::load(path); }

    /// Returns the GL id, for direct OpenGL calls. After changing the content, `markContentChanged` must be
    /// called.
    unsigned getGlId() const { return glId; }
    void markContentChanged();
    /// Returns a number that changes with the content. No two textures have the same number.
    std::uint64_t getContentVersion() const { return contentVersion; }

    // --- Called by the renderer
    /// Creates all textures again in a new GL context.
    static void reloadAll();

protected:
    /// Creates an empty texture. Its width and height are limited to the largest texture of the graphics
    /// card.
    Texture(int width, int height, bool hasAlpha = true);
    /// Uploads pixels to the graphics card. `mipmapLevel` is 0 for the full size.
    void upload(const Raster& pixels, int mipmapLevel = 0);
    /// Replaces all pixels of the texture. The colours in `rgba` must already be multiplied by alpha. Opaque
    /// pixels can be passed directly, because the multiplication would not change them.
    void uploadPremultipliedPixels(std::span<const std::uint8_t> rgba);
    /// Creates the mipmaps. Called when they are needed for the first time.
    virtual void createMipmaps();
    /// Creates the texture again in a new GL context and restores its content.
    virtual void reload();
    /// Creates an empty texture on the graphics card.
    void allocate(int mipmapLevels = 1);

private:
    Texture(TextureUpload upload, std::string path);
    void finishUpload(TextureUpload upload);

    Ptr<Image> image; ///< the image to upload again after a lost GL context; null if it is read from `path`
    std::string path;
    unsigned glId = 0;
    std::uint64_t contentVersion = 0;
    int width = 0, height = 0;
    Size size;
    std::vector<Rect> images; ///< the images of all sprite sheets that use the texture
    float imageDistance = 0;
    bool hasAlphaChannel = true;
    bool hasMipmaps = false, antiAliased = false;
};

} // namespace engine
