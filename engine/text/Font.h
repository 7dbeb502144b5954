#pragma once

#include "engine/system/Basics.h"

#include <string_view>

namespace engine {

class Texture;

/// The letters of one face at one size, as labels draw them. Fonts are shared: asking twice for the same one
/// while somebody holds it answers the same object, and all its letters lie in few textures.
///
/// A character that the face lacks comes from another font of the system, or shows as a box.
class Font : public kiv::util::IPtr {
public:
    /// Bitmap font: a ".fnt" file in its text form with page pictures beside it. Null, with a line in the
    /// log, when any of that is missing or damaged.
    static Ptr<Font> fromBitmapFile(std::string_view file);
    /// TrueType font: a font file, or the name of an installed family ("Open Sans", "Open Sans Bold"). The
    /// system's standard face stands in for a family that is not installed and, with a line in the log, for a
    /// file that cannot be used. Null only for an impossible size.
    static Ptr<Font> trueType(std::string_view name, float size);
    /// One or the other, by the name's ending. A bitmap font keeps the size that it was made at.
    static Ptr<Font> load(std::string_view name, float size);

    // --- Measures, in design points. They need no screen.
    /// How far the pen moves on for a character.
    virtual float getAdvance(char32_t character) = 0;
    /// What it moves besides, between these two.
    virtual float getKerning(char32_t first, char32_t second) = 0;
    /// The size that the font was made at.
    float getSize() const { return size; }
    float getLineHeight() const { return lineHeight; }
    /// From the top of a line down to its base line.
    float getAscent() const { return ascent; }

    // --- Pictures
    /// `place` is relative to the pen on the base line, in design points, y up; `part` is where the letter
    /// lies in the page, in fractions, y down.
    struct Glyph {
        Texture* page = nullptr; ///< null for a character without a picture, as a blank
        Rect place, part;
    };
    virtual Glyph getGlyph(char32_t character) = 0;
    /// To be called before drawing: brings new pictures to the screen, and drops all when the window's scale
    /// has changed since they were made. Answers a number that changes whenever that happened.
    virtual unsigned refresh() = 0;
    /// The nearest place for the pen at which a letter shows sharp.
    virtual float toPixel(float x) const { return x; }

protected:
    float size = 0, lineHeight = 0, ascent = 0;
};

} // namespace engine
