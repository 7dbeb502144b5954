#pragma once

#include "Viewer/assets/FontDefinition.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace pagemoor {

/// Special characters between two words. `LineEnd` is an actual line break in the text. The others are
/// written as the codes `\n`, `\p` and `\t`.
enum class ESpecialCharacters { LineBreak, ParagraphBreak, Tab, LineEnd };

/// A word of a text, or a delimiter between two words, with its font.
struct FontByWord {
    std::string text;
    int fontIndex = -1; ///< the index of the font in the book, or -1 if the book defines no font for the word
    /// Whether the narration highlights this text together with the word before it. This is the case for all
    /// delimiters. It is also the case for a word that is separated from the word before it only by a
    /// `LineEnd`.
    bool isDelimiter = false;
    std::vector<ESpecialCharacters> precedingSpecialCharacters = {};
};

using FontDefinitions = std::vector<std::shared_ptr<FontDefinition>>;

/// Returns the index of the font with this name, or -1. Ignores upper and lower case.
int getFontIndex(const FontDefinitions& fonts, std::string_view name);

/// Divides a text into words. The words between `<Name>` and `</Name>` get the font with this name, all
/// others get the default font. The codes `\n`, `\p` and `\t` stand for a new line, a new paragraph and a
/// tab, and must have blanks on both sides.
///
/// Words end at blanks and line breaks. If `onlySpaceAsDelimiter` is false, words also end at hyphens and em
/// dashes.
std::vector<FontByWord> createFontByWord(std::string_view writtenText, bool onlySpaceAsDelimiter,
                                         const FontDefinitions& fonts, std::string_view defaultFont);

} // namespace pagemoor
