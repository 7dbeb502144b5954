#pragma once

#include "engine/system/Basics.h"

#include <string_view>
#include <vector>

namespace engine {

class FontFace;
class Texture;

/// A font in a certain size. Fonts are shared: as long as a font is in use, loading the same font again
/// returns the same object. The images of its characters are stored in a few textures.
///
/// If the font does not contain a character, another font of the system is used for it. If no font contains
/// the character, a box is shown.
class Font : public kiv::util::IPtr {
public:
    /// Loads a ".fnt" file, which describes characters in image files in the same folder. If a file is
    /// missing or invalid, logs an error and returns null.
    static Ptr<Font> loadBitmapFont(std::string_view file);
    /// Loads a TrueType font. `name` is a font file or the name of an installed font, for example "Open Sans
    /// Bold". If the font cannot be used, logs an error and loads the standard font of the system. Returns
    /// null if the size is invalid or the system has no fonts.
    static Ptr<Font> loadTrueTypeFont(std::string_view name, float size);
    /// Loads a bitmap font if the name ends with ".fnt", otherwise a TrueType font. A bitmap font always has
    /// its original size.
    static Ptr<Font> load(std::string_view name, float size);

    // --- Measures in design points. These functions also work without a window
    /// The position of a glyph in a line. A glyph is a character, a part of a character, or several connected
    /// characters.
    struct PlacedGlyph {
        FontFace* face;        ///< the font file that contains the glyph, or null for a bitmap font
        unsigned index;        ///< the number of the glyph in the font
        std::size_t character; ///< the index of the first character that belongs to the glyph
        float penPosition;     ///< the x coordinate at which the character begins
        Point offset = {};     ///< the distance from the pen position, for example for an accent
    };
    struct Line {
        std::vector<PlacedGlyph> glyphs;
        float width = 0;
    };
    /// Arranges the characters of one line from left to right.
    virtual Line layOutLine(std::u32string_view text) = 0;
    /// Returns the size for which the font was created.
    float getSize() const { return size; }
    float getLineHeight() const { return lineHeight; }
    /// Returns the distance from the top of a line to its baseline.
    float getAscent() const { return ascent; }

    // --- Images of the glyphs
    /// The image of a glyph. `bounds` is its rectangle in design points, with y up. The origin is the point
    /// on the baseline where the glyph begins. `textureRect` is the part of the texture with the image, as
    /// fractions with y down.
    struct Glyph {
        Texture* texture = nullptr; ///< null for a glyph without an image, for example a space
        Rect bounds, textureRect;
    };
    /// Returns the image of a glyph, which must come from `layOutLine` of the same font.
    virtual Glyph getGlyph(const PlacedGlyph& placed) = 0;
    /// Copies new images of glyphs to the graphics memory, and returns a version number. Must be called
    /// before drawing. The version number changes when the scale of the window has changed. All earlier
    /// results of `getGlyph` are then invalid.
    virtual unsigned updateGlyphsAndGetVersion() = 0;
    /// Returns the nearest x or y coordinate at which the image of a glyph is sharp.
    virtual float roundToPixel(float x) const { return x; }
    /// Returns the font in twice the size, whose images keep enlarged texts sharp. A bitmap font returns
    /// itself, because it has only one size.
    virtual Font& getFontInDoubleSize() { return *this; }

protected:
    float size = 0, lineHeight = 0, ascent = 0;
};

} // namespace engine
