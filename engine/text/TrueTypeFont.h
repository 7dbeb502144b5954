#pragma once

#include "engine/text/Font.h"
#include "engine/text/GlyphAtlas.h"

#include <map>
#include <optional>
#include <unordered_map>

struct FT_FaceRec_;
struct hb_font_t;

namespace engine {

/// An opened font file, which is shared by all sizes of the font.
class FontFace : public kiv::util::IPtr {
public:
    /// Returns null if the file is not a scalable font.
    static Ptr<FontFace> open(const std::string& path);
    ~FontFace() override;
    FontFace(const FontFace&) = delete;
    FontFace& operator=(const FontFace&) = delete;

    bool contains(char32_t character) const;

    FT_FaceRec_* operator->() const { return face; }
    FT_FaceRec_* get() const { return face; }
    /// Returns the font for HarfBuzz, which measures texts in font units.
    hb_font_t* getLayoutFont() const { return layoutFont; }

private:
    explicit FontFace(FT_FaceRec_* face);
    FT_FaceRec_* face;
    hb_font_t* layoutFont;
};

class TrueTypeFont : public Font {
public:
    TrueTypeFont(Ptr<FontFace> face, float pointSize);

    Line layOutLine(std::u32string_view text) override;
    Glyph getGlyph(const PlacedGlyph& placed) override;
    unsigned updateGlyphsAndGetVersion() override;
    float roundToPixel(float x) const override;
    Font& getFontInDoubleSize() override;

private:
    /// Returns the font that contains a character. If no font contains the character, returns `face`.
    FontFace& findFace(char32_t character);
    /// Adds the characters of the run buffer to a line, and clears the buffer. A run is a part of a text
    /// whose characters have the same font and script.
    void addRun(Line& line, FontFace& runFace);
    Glyph createLetterGlyph(const PlacedGlyph& placed);
    Glyph createMissingCharacterGlyph();
    Glyph createGlyph(GlyphAtlas::AtlasImage atlasImage, int left, int top, int width, int height) const;

    Ptr<FontFace> face;
    Ptr<Font> fontInDoubleSize;                               ///< null until a text is enlarged
    std::unordered_map<char32_t, FontFace*> facesByCharacter; ///< earlier results of `findFace`
    std::map<std::pair<FontFace*, unsigned>, Glyph> glyphs;   ///< the images of the drawn glyphs
    std::optional<GlyphAtlas> atlas;
    float pixelsPerPoint = 1;
    unsigned glyphVersion = 0; ///< increases each time all glyphs must be created again
};

} // namespace engine
