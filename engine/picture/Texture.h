#pragma once

#include "engine/picture/Image.h"
#include "engine/system/Basics.h"

namespace engine {

struct PictureFile;

/// A picture on the graphics card. Its first row is the top, its colours are multiplied by alpha, and a pixel
/// of its file is a design point. It survives a lost GL context by itself.
class Texture : public kiv::util::IPtr {
public:
    /// Keeps the image, to upload it again after a lost context. Null for null.
    static Ptr<Texture> fromImage(Ptr<Image> image);
    /// Reads the file again instead. Null when it cannot be read. Most callers want the `TextureCache`.
    static Ptr<Texture> fromFile(std::string path);
    /// The same from what was brought to the card already. Null when it was too large.
    static Ptr<Texture> fromPicture(const PictureFile& picture, std::string path);
    ~Texture() override;
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    int getPixelWidth() const { return width; }
    int getPixelHeight() const { return height; }
    Size getContentSize() const { return size; }

    /// Makes smaller copies, so that the picture stays calm when shown much smaller than it is. Sprites ask
    /// for this themselves when they shrink.
    void setAntiAlias();
    bool isAntiAliased() const { return mipmaps; }

    /// The pixels again, from where they came. Null when that is gone.
    Ptr<Image> readImage() const { return image || path.empty() ? image : Image::load(path); }

    /// The GL name, for drawing by hand.
    unsigned getName() const { return name; }

    // --- For the renderer
    /// Makes every texture anew; the old names died with their context.
    static void reloadAll();

protected:
    /// Sides out of range become the nearest possible.
    Texture(int width, int height, bool hasAlpha = true);
    /// Brings RGBA rows to the card, colours not yet multiplied: all of them, or a part that has its top left
    /// corner and its width here.
    void upload(std::span<const std::uint8_t> rgba) { upload(rgba, 0, 0, width); }
    void upload(std::span<const std::uint8_t> rgba, int left, int top, int columns);
    /// The same for all of an opaque picture, whose colours need no work.
    void uploadOpaque(std::span<const std::uint8_t> rgba);
    /// The context is new: makes the texture again and fills it.
    virtual void reload();
    /// Room on the card for all pixels.
    void allocate();

private:
    Texture(const PictureFile& picture, std::string path);
    void fill(std::span<const std::uint8_t> multiplied, int left, int top, int columns);

    Ptr<Image> image; ///< one of these two is where the pixels come from after a lost context
    std::string path;
    unsigned name = 0;
    int width, height;
    Size size{float(width), float(height)};
    bool alpha = true, mipmaps = false;
};

} // namespace engine
