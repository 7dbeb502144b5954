#pragma once

#include <string>
#include <string_view>

namespace kiv::util {

/// Texts and names are UTF-8 everywhere in the program. Whoever takes them in or hands them out converts
/// them, so that nobody in between has to ask what they hold.
class CharEncode {
public:
    /// Book files hold a character that Latin-1 lacks as a reference: "&#8212;" is the em dash. What people
    /// bring along has letters and accents apart: fonts have them as one.
    static std::string fromBookFile(std::string_view text);
    /// With the letters in place of their names in web pages: "&uuml;". For what is shown alone: addresses
    /// have such names too.
    static std::string resolveNames(std::string_view text);
    static std::string toBookFile(std::string_view text);

    /// With references, as in book files.
    static std::string utf8_to_latin1(std::string_view text);
    static std::string latin1_to_utf8(std::string_view text);
    /// Latin-1 with some more signs, among them typographic quotes.
    static std::string windows1252_to_utf8(std::string_view text);

    static std::string latin1_to_xml(std::string_view text);
    static std::string xml_to_latin1(std::string_view text);

    /// Well-formed, whatever the text is: a byte that is out of place counts as Latin-1.
    static std::string getUTF8String(std::string_view text);
    /// The first byte from there on that is no plain letter, or the size of the text.
    static std::size_t findBeyondASCII(std::string_view text, std::size_t from = 0);
    /// Well-formed, without control characters other than tab and line ends.
    static bool isUTF8(std::string_view text);
    static std::string unicodeToUTF8(unsigned codePoint);
    /// Takes the first character off a UTF-8 text that is not empty. A byte that is out of place counts as
    /// Latin-1.
    static char32_t takeCharacter(std::string_view& text);

    // --- In the alphabets of Europe
    /// `StringUtil::ToLower` knows plain letters only.
    static std::string toLower(std::string_view text);
    /// With every letter and its accent as one character. Some systems keep them apart in names of files.
    static std::string compose(std::string_view text);

    /// References to UTF-8 characters, and back, for the special characters alone: double acutes, Greek,
    /// dashes, typographic quotes, the minus sign.
    static std::string encodeSpecialCharacters(std::string_view text);
    static std::string decodeSpecialCharacters(std::string_view text);
    /// Typographic quotes and em dashes to plain ones.
    static std::string specialToPlainCharacters(std::string_view text);
};

} // namespace kiv::util
