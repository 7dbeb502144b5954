#pragma once

#include "Viewer/assets/FontDefinition.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace pagemoor {

/// What may stand between two words instead of a blank. A line end is a key that somebody pressed, the others
/// are written out.
enum class ESpecialCharacters { LineBreak, ParagraphBreak, Tab, LineEnd };

/// One word of a text with its font, or a delimiter, which is shown like a word.
struct FontByWord {
    std::string text;
    int fontIndex = -1;       ///< among the book's fonts; -1 for none
    bool isDelimiter = false; ///< or parted from the word before by a line end alone, and so read with it
    std::vector<ESpecialCharacters> before = {};
};

using FontDefinitions = std::vector<std::shared_ptr<FontDefinition>>;

/// -1 when no font has the name, in whatever letters.
int getFontIndex(const FontDefinitions& fonts, std::string_view name);

/// Cuts a text into its words. `<Name>` sets the words up to `</Name>` in the font of that name, all others
/// are in the default font. `\n`, `\p` and `\t` between blanks begin a line or a paragraph, or leave room.
std::vector<FontByWord> createFontByWord(std::string_view text, bool onlySpaceAsDelimiter,
                                         const FontDefinitions& fonts, std::string_view defaultFont);

} // namespace pagemoor
