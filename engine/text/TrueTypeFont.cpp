#include "engine/text/TrueTypeFont.h"

#include "engine/scene/Director.h"
#include "engine/text/SystemFonts.h"
#include "utility/CharEncode.h"
#include "utility/Log.h"

#include <ft2build.h>
#include FT_ADVANCES_H
#include FT_FREETYPE_H
#include FT_TRUETYPE_TABLES_H

#include <algorithm>
#include <cmath>
#include <map>
#include <set>

namespace engine {

namespace {

/// The maximum height of a character image in pixels. Larger characters are scaled up when they are drawn.
constexpr float maxImageHeight = 400;

FT_Library library() {
    // Never released, because static objects may use fonts until the program has ended.
    static FT_Library library = [] {
        FT_Library made = nullptr;
        FT_Init_FreeType(&made);
        return made;
    }();
    return library;
}

float convertFontUnits(long fontUnits, const FontFace& face, float size) {
    return float(fontUnits) * size / float(face->units_per_EM);
}

/// Returns the bytes of a table in a font file. The result is empty if there is no such table.
std::vector<std::uint8_t> readTable(FT_Face face, FT_ULong tag) {
    FT_ULong length = 0;
    std::vector<std::uint8_t> bytes;
    if (FT_Load_Sfnt_Table(face, tag, 0, nullptr, &length)) return bytes;
    bytes.resize(length);
    if (FT_Load_Sfnt_Table(face, tag, 0, bytes.data(), &length)) bytes.clear();
    return bytes;
}

/// Returns the fonts for characters that other fonts lack. They stay open, because a text with one such
/// character usually contains more of them.
const std::vector<Ptr<FontFace>>& getFallbackFaces(bool bold) {
    static std::vector<Ptr<FontFace>> opened[2];
    auto& faces = opened[bold];
    if (faces.empty())
        for (const std::string& path : systemFonts::getFallbackFonts(bold))
            faces.push_back(FontFace::open(path));
    return faces;
}

/// Returns false if the character is Greek or Cyrillic and the font contains only a few letters of that
/// alphabet, for example those that are used as mathematical symbols. If these letters were used, a word
/// would consist of letters from two fonts.
bool supportsAlphabet(FT_Face face, char32_t character) {
    std::u32string_view needed;
    if (character >= 0x370 && character < 0x400) needed = U"\u03B7\u03CE";
    if (character >= 0x400 && character < 0x530) needed = U"\u0436\u044F";
    return std::ranges::all_of(needed, [&](char32_t letter) { return FT_Get_Char_Index(face, letter) != 0; });
}

/// Reports each missing character only once.
void logMissingCharacter(char32_t character) {
    using namespace kiv::util;
    static std::set<char32_t> told;
    if (told.insert(character).second)
        log::Log::WriteError("No font on this device contains the character " +
                             log::quoted(CharEncode::unicodeToUTF8(character)) +
                             ", so the program shows a box instead");
}

bool isInvisible(char32_t c) {
    return c < ' ' || (c >= 0x7F && c < 0xA0) || c == 0xAD || (c >= 0x200B && c <= 0x200F) ||
           (c >= 0xFE00 && c <= 0xFE0F) || c == 0xFEFF;
}

} // namespace

Ptr<FontFace> FontFace::open(const std::string& path) {
    static std::map<std::string, WeakPtr<FontFace>> opened;
    WeakPtr<FontFace>& known = opened[path];
    if (Ptr<FontFace> face = known.lock()) return face;
    FT_Face face = nullptr;
    if (FT_New_Face(library(), path.c_str(), 0, &face)) return nullptr;
    auto made = Ptr<FontFace>::adopt(new FontFace(face));
    if (!FT_IS_SCALABLE(face) || !face->units_per_EM) return nullptr;
    known = made;
    return made;
}

FontFace::FontFace(FT_Face face)
    : face(face), pairKerning(readTable(face, FT_MAKE_TAG('G', 'P', 'O', 'S'))) {}

FontFace::~FontFace() { FT_Done_Face(face); }

int FontFace::getKerning(unsigned first, unsigned second) const {
    if (!pairKerning.isEmpty()) return pairKerning.find(first, second);
    FT_Vector way{};
    if (FT_HAS_KERNING(face)) FT_Get_Kerning(face, first, second, FT_KERNING_UNSCALED, &way);
    return int(way.x);
}

TrueTypeFont::TrueTypeFont(Ptr<FontFace> face, float pointSize) : face(face) {
    size = pointSize;
    // Heights are rounded up to whole points, so that the baselines of adjacent texts match. If the font file
    // contains an unrealistic height, a usual height is used.
    auto height = [&](long units, float usual) {
        float length = convertFontUnits(units, *face, size);
        return std::ceil(length > 0 && length < 4 * size ? length : usual * size);
    };
    ascent = height((*face)->ascender, 0.95f);
    lineHeight = ascent + height(-(*face)->descender, 0.25f);
}

TrueTypeFont::Letter& TrueTypeFont::find(char32_t character) {
    auto [entry, isNew] = letters.try_emplace(character);
    Letter& letter = entry->second;
    if (!isNew || isInvisible(character)) return letter;

    auto take = [&](const Ptr<FontFace>& from) {
        letter.glyphIndex = from ? FT_Get_Char_Index(from->get(), character) : 0;
        if (letter.glyphIndex) letter.face = from;
        return letter.glyphIndex != 0;
    };
    bool found = supportsAlphabet(face->get(), character) && take(face);
    bool bold = (*face)->style_flags & FT_STYLE_FLAG_BOLD;
    if (!found && std::ranges::none_of(getFallbackFaces(bold), take)) take(face);

    FT_Fixed units = 0;
    if (letter.face && !FT_Get_Advance(letter.face->get(), letter.glyphIndex, FT_LOAD_NO_SCALE, &units))
        letter.advance = convertFontUnits(units, *letter.face, size);
    if (!letter.face) {
        letter.advance = 0.6f * size;
        logMissingCharacter(character);
    }
    return letter;
}

float TrueTypeFont::getKerning(char32_t first, char32_t second) {
    const Letter &a = find(first), &b = find(second);
    return a.face && a.face == b.face
               ? convertFontUnits(a.face->getKerning(a.glyphIndex, b.glyphIndex), *a.face, size)
               : 0;
}

unsigned TrueTypeFont::updateGlyphsAndGetVersion() {
    float scale = Director::shared().getScale();
    if (!(scale > 0)) scale = 1;
    scale = std::min(scale, maxImageHeight / size);
    if (!atlas || scale != pixelsPerPoint) {
        pixelsPerPoint = scale;
        atlas.emplace(size * scale);
        for (auto& [character, letter] : letters) letter.glyph.reset();
        ++glyphVersion;
    }
    atlas->upload();
    return glyphVersion;
}

float TrueTypeFont::roundToPixel(float x) const { return std::round(x * pixelsPerPoint) / pixelsPerPoint; }

Font::Glyph TrueTypeFont::getGlyph(char32_t character) {
    if (!atlas) updateGlyphsAndGetVersion();
    Letter& letter = find(character);
    if (!letter.glyph) {
        if (isInvisible(character))
            letter.glyph = Glyph();
        else
            letter.glyph = letter.face ? createLetterGlyph(letter) : createMissingCharacterGlyph();
    }
    return *letter.glyph;
}

Font::Glyph TrueTypeFont::createLetterGlyph(const Letter& letter) {
    FT_Face from = letter.face->get();
    FT_Set_Char_Size(from, 0, FT_F26Dot6(size * pixelsPerPoint * 64), 0, 0);
    // Light hinting does not move anything horizontally, so the images match the measured advances.
    if (FT_Load_Glyph(from, letter.glyphIndex, FT_LOAD_RENDER | FT_LOAD_TARGET_LIGHT)) return {};
    const FT_Bitmap& bitmap = from->glyph->bitmap;
    if (bitmap.pixel_mode != FT_PIXEL_MODE_GRAY || !bitmap.width || !bitmap.rows) return {};
    int width = int(bitmap.width), height = int(bitmap.rows);
    return createGlyph(atlas->add(width, height, bitmap.buffer, bitmap.pitch), from->glyph->bitmap_left,
                       from->glyph->bitmap_top, width, height);
}

Font::Glyph TrueTypeFont::createMissingCharacterGlyph() {
    float em = size * pixelsPerPoint;
    int width = std::max(3, int(em * 0.5f)), height = std::max(3, int(em * 0.7f));
    int line = std::max(1, int(em / 16));
    std::vector<std::uint8_t> coverage(std::size_t(width * height), 255);
    for (int y = line; y < height - line; ++y)
        for (int x = line; x < width - line; ++x) coverage[std::size_t(y * width + x)] = 0;
    return createGlyph(atlas->add(width, height, coverage.data(), width), int(em * 0.05f), height, width,
                       height);
}

Font::Glyph TrueTypeFont::createGlyph(GlyphAtlas::AtlasImage atlasImage, int left, int top, int width,
                                      int height) const {
    constexpr int margin = GlyphAtlas::margin;
    Rect pixels(float(left - margin), float(top - height - margin), float(width + 2 * margin),
                float(height + 2 * margin));
    float f = 1 / pixelsPerPoint;
    return {atlasImage.texture, {pixels.origin * f, pixels.size * f}, atlasImage.textureRect};
}

} // namespace engine
