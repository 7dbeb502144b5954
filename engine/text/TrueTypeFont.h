#pragma once

#include "engine/text/Font.h"
#include "engine/text/GlyphAtlas.h"
#include "engine/text/PairKerning.h"

#include <optional>
#include <unordered_map>

struct FT_FaceRec_;

namespace engine {

/// An opened font file, which is shared by all sizes of the font.
class FontFace : public kiv::util::IPtr {
public:
    /// Returns null if the file is not a scalable font.
    static Ptr<FontFace> open(const std::string& path);
    ~FontFace() override;
    FontFace(const FontFace&) = delete;
    FontFace& operator=(const FontFace&) = delete;

    /// Returns the correction of the distance between two glyphs, in font units. The glyphs are given by
    /// their indexes in the font.
    int getKerning(unsigned first, unsigned second) const;

    FT_FaceRec_* operator->() const { return face; }
    FT_FaceRec_* get() const { return face; }

private:
    explicit FontFace(FT_FaceRec_* face);
    FT_FaceRec_* face;
    PairKerning pairKerning;
};

class TrueTypeFont : public Font {
public:
    TrueTypeFont(Ptr<FontFace> face, float pointSize);

    float getAdvance(char32_t character) override { return find(character).advance; }
    float getKerning(char32_t first, char32_t second) override;
    Glyph getGlyph(char32_t character) override;
    unsigned updateGlyphsAndGetVersion() override;
    float roundToPixel(float x) const override;

private:
    struct Letter {
        Ptr<FontFace> face; ///< null if no font contains the character, which is then shown as a box
        unsigned glyphIndex = 0;
        float advance = 0;
        std::optional<Glyph> glyph; ///< created when the character is first drawn
    };
    Letter& find(char32_t character);
    Glyph createLetterGlyph(const Letter& letter);
    Glyph createMissingCharacterGlyph();
    Glyph createGlyph(GlyphAtlas::AtlasImage atlasImage, int left, int top, int width, int height) const;

    Ptr<FontFace> face;
    std::unordered_map<char32_t, Letter> letters;
    std::optional<GlyphAtlas> atlas;
    float pixelsPerPoint = 1;
    unsigned glyphVersion = 0; ///< increases each time all glyphs must be created again
};

} // namespace engine
