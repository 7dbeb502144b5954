#pragma once

#include "engine/picture/Raster.h"
#include "engine/system/Basics.h"

#include <cstddef>
#include <limits>

namespace engine {

/// An image that is being uploaded to the graphics card, together with its mipmaps (ever smaller copies). An
/// object can be created on any thread. The drawing thread then uploads the data, at once or in several
/// steps.
class TextureUpload {
public:
    TextureUpload() = default;
    /// `rgba` contains `height` rows of `width` RGBA pixels. Their colours are not multiplied by alpha.
    /// `size` is the size at which the image is shown, in design points.
    TextureUpload(std::vector<std::uint8_t> rgba, int width, int height, Size size);

    int getWidth() const { return width; }
    int getHeight() const { return height; }
    Size getSize() const { return size; }

    /// Uploads about `maxBytes` bytes, or the remaining data if it is less. Returns the number of uploaded
    /// bytes. The uploaded data is deleted from memory.
    std::size_t upload(std::size_t maxBytes = std::numeric_limits<std::size_t>::max());
    bool isComplete() const { return nextMipmapLevel == mipmapLevels.size(); }
    /// Returns the GL id of the texture, or 0 before the first upload. The caller must delete the texture.
    unsigned getGlId() const { return glId; }

private:
    int width = 0, height = 0;
    Size size;
    std::vector<Raster> mipmapLevels; ///< beginning with the full size
    std::size_t nextMipmapLevel = 0;
    int nextRow = 0;
    unsigned glId = 0;
};

} // namespace engine
