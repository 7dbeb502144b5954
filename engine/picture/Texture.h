#pragma once

#include "engine/picture/Image.h"
#include "engine/system/Basics.h"

namespace engine {

class CardPicture;
struct Raster;

/// A picture on the graphics card. Its first row is the top, its colours are multiplied by alpha, and a pixel
/// of its file is a design point. It survives a lost GL context by itself.
class Texture : public kiv::util::IPtr {
public:
    /// Keeps the image, to upload it again after a lost context. Null for null.
    static Ptr<Texture> fromImage(Ptr<Image> image);
    /// Reads the file again instead. Null when it cannot be read. Most callers want the `TextureCache`.
    static Ptr<Texture> fromFile(std::string path);
    /// The same from what was read already; what of it is not yet on the card is brought there.
    static Ptr<Texture> fromPicture(CardPicture picture, std::string path);
    ~Texture() override;
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    int getPixelWidth() const { return width; }
    int getPixelHeight() const { return height; }
    Size getContentSize() const { return size; }

    /// Has it read from smaller copies, so that it stays calm when shown much smaller than it is. Sprites ask
    /// for this themselves when they shrink.
    void setAntiAlias();
    bool isAntiAliased() const { return antiAliased; }

    /// The pixels again, from where they came. Null when that is gone.
    Ptr<Image> readImage() const { return image || path.empty() ? image : Image::load(path); }

    /// The GL name, for drawing by hand. Whoever changes what it shows says so.
    unsigned getName() const { return name; }
    void setChanged();
    /// Another one for each picture that it or any other texture has shown.
    std::uint64_t getVersion() const { return version; }

    // --- For the renderer
    /// Makes every texture anew; the old names died with their context.
    static void reloadAll();

protected:
    /// Sides out of range become the nearest possible.
    Texture(int width, int height, bool hasAlpha = true);
    /// Brings pixels to the card: those of the picture, or of one of its smaller copies.
    void upload(const Raster& pixels, int copy = 0);
    /// The same for all of an opaque picture.
    void uploadOpaque(std::span<const std::uint8_t> rgba);
    /// Makes those that are not there yet.
    virtual void makeSmallerCopies();
    /// The context is new: makes the texture again and fills it.
    virtual void reload();
    /// Room on the card for all pixels, and for so many sizes.
    void allocate(int sizes = 1);

private:
    Texture(CardPicture picture, std::string path);
    void take(CardPicture picture);

    Ptr<Image> image; ///< one of these two is where the pixels come from after a lost context
    std::string path;
    unsigned name = 0;
    std::uint64_t version = 0;
    int width = 0, height = 0;
    Size size;
    bool alpha = true;
    bool hasSmallerCopies = false, antiAliased = false;
};

} // namespace engine
