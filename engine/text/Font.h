#pragma once

#include "engine/system/Basics.h"

#include <string_view>

namespace engine {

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
    /// Returns the distance from the beginning of a character to the beginning of the next character.
    virtual float getAdvance(char32_t character) = 0;
    /// Returns the distance that is added between two certain characters. It is usually negative, for example
    /// between "A" and "V".
    virtual float getKerning(char32_t first, char32_t second) = 0;
    /// Returns the size for which the font was created.
    float getSize() const { return size; }
    float getLineHeight() const { return lineHeight; }
    /// Returns the distance from the top of a line to its baseline.
    float getAscent() const { return ascent; }

    // --- Images of the characters
    /// The image of a character. `bounds` is its rectangle in design points, with y up. The origin is the
    /// point on the baseline where the character begins. `textureRect` is the part of the texture with the
    /// image, as fractions with y down.
    struct Glyph {
        Texture* texture = nullptr; ///< null for a character without an image, for example a space
        Rect bounds, textureRect;
    };
    virtual Glyph getGlyph(char32_t character) = 0;
    /// Copies new images of characters to the graphics memory, and returns a version number. Must be called
    /// before drawing. The version number changes when the scale of the window has changed. All earlier
    /// results of `getGlyph` are then invalid.
    virtual unsigned updateGlyphsAndGetVersion() = 0;
    /// Returns the nearest x or y coordinate at which the image of a character is sharp.
    virtual float roundToPixel(float x) const { return x; }

protected:
    float size = 0, lineHeight = 0, ascent = 0;
};

} // namespace engine
