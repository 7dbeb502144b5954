#pragma once

#include "engine/picture/Texture.h"
#include "engine/text/Font.h"

#include <map>
#include <string>
#include <unordered_map>
#include <vector>

namespace engine {

/// A font whose characters are parts of image files. A text file describes the characters in lines such as
/// "char id=65 x=2 y=2 width=17 height=20 xoffset=0 yoffset=5 xadvance=17 page=0".
class BitmapFont : public Font {
public:
    /// Reads the font file and its images. If the font cannot be used, logs the reason and returns false.
    bool open(const std::string& fontPath);

    Line layOutLine(std::u32string_view text) override;
    Glyph getGlyph(const PlacedGlyph& placed) override;
    unsigned updateGlyphsAndGetVersion() override;

private:
    struct Letter {
        Glyph glyph;
        float advance = 0;
    };
    using Values = std::map<std::string_view, std::string_view>;
    bool loadPage(const Values& values);
    bool addLetter(const Values& values);
    float getKerning(char32_t first, char32_t second) const;
    void reportMissingCharacter(char32_t character) const;
    Font* getFallbackFont();

    std::string path;
    std::vector<Ptr<Texture>> pages;
    std::unordered_map<char32_t, Letter> letters;
    std::map<std::pair<char32_t, char32_t>, float> kernings;
    Ptr<Font> fallbackFont; ///< used for characters that are missing in the file
};

} // namespace engine
