#pragma once

#include "engine/Texture.h"

namespace engine {

/// A texture whose pixels can be read and painted. Points count in pixels from the top left, y down. What is
/// painted shows after `apply`.
class MutableTexture : public Texture {
public:
    /// Null, with a line in the log, when the picture cannot be read.
    static Ptr<MutableTexture> fromFile(std::string_view path);
    static Ptr<MutableTexture> fromImage(const Image& image);
    /// Transparent at first.
    MutableTexture(int width, int height);

    /// Transparent black outside.
    Color4 getPixel(int x, int y) const;
    /// Answers whether the pixel lies inside; outside nothing happens.
    bool setPixel(int x, int y, Color4 color);
    void fill(Color4 color);
    /// Brings what was painted since the last time to the screen.
    void apply();

private:
    void reload() override;
    void touchRows(int first, int last);

    std::vector<std::uint8_t> pixels;
    int dirtyFrom, dirtyTo; ///< rows painted since the last `apply`: from, and one past the last
};

} // namespace engine
