#pragma once

#include <string>
#include <string_view>

namespace kiv::util {

/// Texts have two forms. Files and the screen hold UTF-8. Records hold Latin-1, where a character that
/// Latin-1 lacks stands as a reference: "&#8212;" is the em dash.
class CharEncode {
public:
    /// Into the form of the records.
    static std::string utf8_to_latin1(std::string_view text);
    /// Leaves references as they are.
    static std::string latin1_to_utf8(std::string_view text);
    /// A text of a record, or one that is UTF-8 already, as the reader is to see it: without references.
    static std::string toScreen(std::string_view text);

    static std::string latin1_to_xml(std::string_view text);
    static std::string xml_to_latin1(std::string_view text);

    /// The text itself when it is UTF-8, else converted.
    static std::string getUTF8String(std::string_view text);
    /// Well-formed, without control characters other than tab and line ends.
    static bool isUTF8(std::string_view text);
    static std::string unicodeToUTF8(unsigned codePoint);
    /// Takes the first character off a UTF-8 text that is not empty. A byte that is out of place counts as
    /// Latin-1.
    static char32_t takeCharacter(std::string_view& text);

    /// References to UTF-8 characters, and back, for the special characters alone: double acutes, Greek,
    /// dashes, typographic quotes, the minus sign.
    static std::string encodeSpecialCharacters(std::string_view text);
    static std::string decodeSpecialCharacters(std::string_view text);
    /// Typographic quotes and em dashes to plain ones.
    static std::string specialToPlainCharacters(std::string_view text);
};

} // namespace kiv::util
