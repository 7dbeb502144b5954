#pragma once

#include <string>
#include <string_view>

namespace kiv::util {

/// Conversions between character encodings. All texts inside the program are UTF-8. Texts in other encodings
/// are converted when they are read or written.
class CharEncode {
public:
    /// Converts a text of a book file to UTF-8. Book files write characters outside Latin-1 as references,
    /// for example "&#8212;" for an em dash. A letter that is followed by a combining accent becomes a single
    /// character, because fonts contain only the combined characters.
    static std::string decodeBookText(std::string_view text);
    /// Replaces named HTML entities, for example "&uuml;" by "ü". The entities of XML, such as "&amp;", stay
    /// in the text. Must only be used for texts that are shown to the reader, because "&" has another meaning
    /// in web addresses.
    static std::string decodeNamedHtmlEntities(std::string_view text);
    static std::string encodeBookText(std::string_view text);

    /// Converts UTF-8 to Latin-1. Characters outside Latin-1 become references such as "&#8212;".
    static std::string utf8_to_latin1(std::string_view text);
    static std::string latin1_to_utf8(std::string_view text);
    /// Converts Windows-1252 to UTF-8. Windows-1252 is Latin-1 with additional characters, for example
    /// typographic quotes.
    static std::string windows1252_to_utf8(std::string_view text);

    /// Replaces the characters &, <, >, " and ' by XML entities such as "&lt;". The encoding does not change.
    static std::string latin1_to_xml(std::string_view text);
    static std::string xml_to_latin1(std::string_view text);

    /// Returns the text as valid UTF-8. Each invalid byte is interpreted as a Latin-1 character.
    static std::string getUTF8String(std::string_view text);
    /// Returns the position of the first non-ASCII byte at or after `from`, or the size of the text if there
    /// is none.
    static std::size_t findNonASCII(std::string_view text, std::size_t from = 0);
    static bool isASCII(std::string_view text) { return findNonASCII(text) == text.size(); }
    /// Returns whether the text is valid UTF-8 without control characters. Tabs and line breaks are allowed.
    static bool isUTF8(std::string_view text);
    static std::string unicodeToUTF8(unsigned codePoint);
    /// Removes the first character from a UTF-8 text and returns it. The text must not be empty. An invalid
    /// byte is interpreted as a Latin-1 character.
    static char32_t takeCharacter(std::string_view& text);

    // --- Letters of all alphabets
    /// Converts letters to lower case. `StringUtil::ToLower` converts only A to Z.
    static std::string toLower(std::string_view text);
    /// Joins each letter and the combining accent after it into a single character, for example "e" and an
    /// accent into "é". Also joins the parts of Korean syllables. Some operating systems store file names in
    /// separate parts.
    static std::string composeAccents(std::string_view text);

    /// Despite its name, this function decodes: it replaces numeric references such as "&#8212;" by UTF-8
    /// characters. Only references to special characters are replaced: letters with a double acute, Greek
    /// letters, dashes, typographic quotes and the minus sign.
    static std::string encodeSpecialCharacters(std::string_view text);
    /// Despite its name, this function encodes: it replaces special characters by numeric references such as
    /// "&#8212;". The special characters are the same as in `encodeSpecialCharacters`.
    static std::string decodeSpecialCharacters(std::string_view text);
    /// Replaces typographic quotes and em dashes by plain quotes and hyphens.
    static std::string specialToPlainCharacters(std::string_view text);
};

} // namespace kiv::util
