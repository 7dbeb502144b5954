#include "utility/CharEncode.h"

#include "utility/StringUtil.h"

#include <algorithm>
#include <cstdint>
#include <cstdlib>
#include <cstring>
#include <memory>
#include <utf8proc.h>

namespace kiv::util {

namespace {

struct Range {
    unsigned first, last;
};

constexpr Range specialCharacters[] = {
    {336, 337},   {368, 369},   {901, 902},   {904, 906},   {908, 908},   {910, 912},   {913, 929},
    {931, 937},   {940, 969},   {972, 974},   {7936, 7957}, {7960, 7965}, {7968, 8005}, {8008, 8013},
    {8016, 8023}, {8025, 8025}, {8027, 8027}, {8029, 8029}, {8031, 8048}, {8050, 8050}, {8052, 8052},
    {8054, 8054}, {8056, 8056}, {8058, 8058}, {8060, 8060}, {8064, 8116}, {8118, 8122}, {8124, 8125},
    {8127, 8132}, {8134, 8136}, {8138, 8138}, {8140, 8146}, {8150, 8154}, {8157, 8162}, {8164, 8170},
    {8172, 8173}, {8178, 8180}, {8182, 8184}, {8186, 8186}, {8188, 8188}, {8190, 8190}, {8211, 8212},
    {8216, 8217}, {8220, 8222}, {8722, 8722},
};

bool isSpecial(unsigned codePoint) {
    auto range = std::lower_bound(std::begin(specialCharacters), std::end(specialCharacters), codePoint,
                                  [](const Range& r, unsigned c) { return r.last < c; });
    return range != std::end(specialCharacters) && codePoint >= range->first;
}

bool isBeyondLatin1(unsigned codePoint) {
    return codePoint > 0xFF && codePoint <= 0x10FFFF && !(codePoint >= 0xD800 && codePoint <= 0xDFFF);
}

std::string reference(unsigned codePoint) { return "&#" + std::to_string(codePoint) + ";"; }

struct Character {
    unsigned codePoint = 0;
    std::size_t length = 0; ///< in bytes, or 0 if the bytes are not valid UTF-8
};

/// Decodes the first character of a UTF-8 text. The text must not be empty.
Character decode(std::string_view text) {
    if (!(text[0] & 0x80)) return {std::uint8_t(text[0]), 1};
    utf8proc_int32_t codePoint;
    const auto length = utf8proc_iterate(reinterpret_cast<const utf8proc_uint8_t*>(text.data()),
                                         utf8proc_ssize_t(text.size()), &codePoint);
    return length > 0 ? Character{unsigned(codePoint), std::size_t(length)} : Character{};
}

/// Returns whether the character is a letter or a combining accent.
bool isLetter(char32_t character) {
    const auto category = utf8proc_category(utf8proc_int32_t(character));
    return category >= UTF8PROC_CATEGORY_LU && category <= UTF8PROC_CATEGORY_MN;
}

std::string resolveNumericReferences(std::string_view text, bool (*wanted)(unsigned)) {
    std::string result;
    while (!text.empty()) {
        std::size_t length = std::min(text.find("&#"), text.size());
        result += text.substr(0, length);
        text.remove_prefix(length);
        if (text.empty()) break;
        std::size_t digits = std::min(text.find_first_not_of("0123456789", 2), text.size()) - 2;
        auto codePoint = unsigned(toInt(text.substr(2, digits)));
        std::string whole = reference(codePoint);
        if (wanted(codePoint) && text.starts_with(whole)) {
            result += CharEncode::unicodeToUTF8(codePoint);
            text.remove_prefix(whole.size());
        } else {
            result += "&#";
            text.remove_prefix(2);
        }
    }
    return result;
}

/// Returns the character for an HTML name such as "uuml". Returns 0 if the name is unknown. The names that
/// XML itself defines, such as "amp", count as unknown, so "&amp;" stays in the text.
char32_t findCharacterByName(std::string_view name) {
    constexpr std::pair<std::string_view, char32_t> accents[] = {
        {"grave", 0x300}, {"acute", 0x301}, {"circ", 0x302},  {"tilde", 0x303},
        {"uml", 0x308},   {"ring", 0x30A},  {"caron", 0x30C}, {"cedil", 0x327}};
    constexpr std::pair<std::string_view, char32_t> signs[] = {
        {"nbsp", 0xA0},  {"szlig", U'ß'},  {"aelig", U'æ'},  {"AElig", U'Æ'},  {"oelig", U'œ'},
        {"OElig", U'Œ'}, {"oslash", U'ø'}, {"Oslash", U'Ø'}, {"ordf", U'ª'},   {"ordm", U'º'},
        {"deg", U'°'},   {"middot", U'·'}, {"iexcl", U'¡'},  {"iquest", U'¿'}, {"laquo", U'«'},
        {"raquo", U'»'}, {"lsquo", U'‘'},  {"rsquo", U'’'},  {"sbquo", U'‚'},  {"ldquo", U'“'},
        {"rdquo", U'”'}, {"bdquo", U'„'},  {"ndash", U'–'},  {"mdash", U'—'},  {"hellip", U'…'},
        {"euro", U'€'},  {"copy", U'©'},   {"times", U'×'}};
    for (auto [sign, character] : signs)
        if (name == sign) return character;
    for (auto [accent, mark] : accents) {
        if (name.empty() || name.substr(1) != accent) continue;
        const std::string letter =
            CharEncode::composeAccents(std::string(name.substr(0, 1)) + CharEncode::unicodeToUTF8(mark));
        if (auto [character, length] = decode(letter); length == letter.size()) return character;
    }
    return 0;
}

struct Substitution {
    std::string_view from, to;
};

std::string substitute(std::string_view text, std::initializer_list<Substitution> substitutions) {
    std::string result(text);
    for (const Substitution& s : substitutions) result = StringUtil::Replace(result, s.from, s.to);
    return result;
}

} // namespace

std::string CharEncode::decodeBookText(std::string_view text) {
    if (isASCII(text) && text.find('&') == text.npos) return std::string(text);
    const std::string read = resolveNumericReferences(getUTF8String(text), isBeyondLatin1);
    // In UTF-8, every combining accent of a Latin, Greek or Cyrillic letter begins with the byte 0xCC or
    // 0xCD. Texts without such accents stay unchanged, because `composeAccents` also replaces some Japanese
    // characters by similar ones.
    return read.find_first_of("\xCC\xCD") == read.npos ? read : composeAccents(read);
}

std::string CharEncode::decodeNamedHtmlEntities(std::string_view text) {
    constexpr std::size_t longest = 8; // the maximum length of an entity, including "&" and ";"
    std::string result;
    while (!text.empty()) {
        result += text.substr(0, text.find('&'));
        text.remove_prefix(std::min(text.find('&'), text.size()));
        const std::size_t end = text.substr(0, longest).find(';');
        const char32_t character = end == text.npos ? 0 : findCharacterByName(text.substr(1, end - 1));
        if (character)
            result += unicodeToUTF8(character);
        else
            result += text.substr(0, 1);
        text.remove_prefix(std::min(character ? end + 1 : 1, text.size()));
    }
    return result;
}

std::string CharEncode::encodeBookText(std::string_view text) {
    return isASCII(text) ? std::string(text) : latin1_to_utf8(utf8_to_latin1(text));
}

std::string CharEncode::utf8_to_latin1(std::string_view text) {
    std::string result;
    while (!text.empty()) {
        char32_t codePoint = takeCharacter(text);
        if (codePoint <= 0xFF)
            result += char(codePoint);
        else
            result += reference(codePoint);
    }
    return result;
}

std::string CharEncode::latin1_to_utf8(std::string_view text) {
    std::string result;
    for (char c : text) result += unicodeToUTF8(std::uint8_t(c));
    return result;
}

std::string CharEncode::windows1252_to_utf8(std::string_view text) {
    // The characters for the bytes 0x80 to 0x9F. Five of these bytes are undefined in Windows-1252. They
    // become control characters, as in Latin-1.
    constexpr std::u32string_view signs = U"€\x81‚ƒ„…†‡ˆ‰Š‹Œ\x8DŽ\x8F\x90‘’“”•–—˜™š›œ\x9DžŸ";
    std::string result;
    for (std::uint8_t byte : text)
        result += unicodeToUTF8(byte >= 0x80 && byte < 0xA0 ? signs[byte - 0x80] : byte);
    return result;
}

std::string CharEncode::latin1_to_xml(std::string_view text) {
    return substitute(text,
                      {{"&", "&amp;"}, {"'", "&apos;"}, {"\"", "&quot;"}, {">", "&gt;"}, {"<", "&lt;"}});
}

std::string CharEncode::xml_to_latin1(std::string_view text) {
    return substitute(text,
                      {{"&apos;", "'"}, {"&quot;", "\""}, {"&gt;", ">"}, {"&lt;", "<"}, {"&amp;", "&"}});
}

std::string CharEncode::getUTF8String(std::string_view text) {
    std::string result;
    while (!text.empty()) {
        const std::size_t length = decode(text).length;
        if (length)
            result += text.substr(0, length);
        else
            result += unicodeToUTF8(std::uint8_t(text[0]));
        text.remove_prefix(std::max<std::size_t>(length, 1));
    }
    return result;
}

std::size_t CharEncode::findNonASCII(std::string_view text, std::size_t from) {
    // Checks eight bytes at a time, because this function searches whole books, and most of them contain only
    // ASCII.
    std::uint64_t letters = 0;
    while (from + sizeof letters <= text.size()) {
        std::memcpy(&letters, text.data() + from, sizeof letters);
        if (letters & 0x8080808080808080) break;
        from += sizeof letters;
    }
    while (from < text.size() && !(text[from] & 0x80)) ++from;
    return from;
}

bool CharEncode::isUTF8(std::string_view text) {
    while (!text.empty()) {
        // Printable ASCII characters need no decoding. They are the most frequent ones, so this saves time in
        // long books.
        if (text[0] >= ' ' && text[0] <= '~') {
            text.remove_prefix(1);
            continue;
        }
        auto [codePoint, length] = decode(text);
        bool control = codePoint < 0x20 && codePoint != '\t' && codePoint != '\n' && codePoint != '\r';
        if (length == 0 || control || codePoint == 0x7F) return false;
        text.remove_prefix(length);
    }
    return true;
}

char32_t CharEncode::takeCharacter(std::string_view& text) {
    auto [codePoint, length] = decode(text);
    if (!length) codePoint = std::uint8_t(text[0]), length = 1;
    text.remove_prefix(length);
    return codePoint;
}

std::string CharEncode::toLower(std::string_view text) {
    std::string result;
    char32_t before = 0;
    while (!text.empty()) {
        const char32_t letter = takeCharacter(text);
        // The Greek letter sigma has another form at the end of a word.
        const bool isFinalSigma =
            letter == U'Σ' && isLetter(before) && (text.empty() || !isLetter(decode(text).codePoint));
        result += unicodeToUTF8(isFinalSigma ? U'ς' : unsigned(utf8proc_tolower(utf8proc_int32_t(letter))));
        before = letter;
    }
    return result;
}

std::string CharEncode::composeAccents(std::string_view text) {
    if (isASCII(text)) return std::string(text);
    const std::string valid = getUTF8String(text); // the library refuses texts with invalid bytes
    const std::unique_ptr<utf8proc_uint8_t, decltype(&std::free)> composed(
        utf8proc_NFC(reinterpret_cast<const utf8proc_uint8_t*>(valid.c_str())), &std::free);
    return reinterpret_cast<const char*>(composed.get());
}

std::string CharEncode::unicodeToUTF8(unsigned codePoint) {
    if (codePoint < 0x80) return {char(codePoint)};
    char bytes[4];
    const auto length =
        utf8proc_encode_char(utf8proc_int32_t(codePoint), reinterpret_cast<utf8proc_uint8_t*>(bytes));
    return std::string(bytes, std::size_t(length));
}

std::string CharEncode::encodeSpecialCharacters(std::string_view text) {
    return resolveNumericReferences(text, isSpecial);
}

std::string CharEncode::decodeSpecialCharacters(std::string_view text) {
    std::string result;
    while (!text.empty()) {
        auto [codePoint, length] = decode(text);
        length = std::max<std::size_t>(length, 1);
        result += isSpecial(codePoint) ? reference(codePoint) : std::string(text.substr(0, length));
        text.remove_prefix(length);
    }
    return result;
}

std::string CharEncode::specialToPlainCharacters(std::string_view text) {
    return substitute(
        text, {{"\u201C", "\""}, {"\u201D", "\""}, {"\u2018", "'"}, {"\u2019", "'"}, {"\u2014", "-"}});
}

} // namespace kiv::util
