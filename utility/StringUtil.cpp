/*
 * Edits, searches, splits and hashes texts byte by byte, and fills numbered placeholders in a
 * pattern. Replace does the central work, because both the removal of hyphens and the filling of
 * placeholders go through it. Only the placeholder functions keep state between calls.
 */
#include "utility/StringUtil.h"

#include <algorithm>

namespace kiv::util {

namespace {

constexpr std::string_view blanks = " \n\r\t";

} // namespace

void StringUtil::ToLower(std::string& text) {
    for (char& c : text)
        if (c >= 'A' && c <= 'Z') c += 'a' - 'A';
}

void StringUtil::ToUpper(std::string& text) {
    for (char& c : text)
        if (c >= 'a' && c <= 'z') c -= 'a' - 'A';
}

std::string StringUtil::Trim(std::string_view text) {
    std::size_t first = text.find_first_not_of(blanks);
    if (first == text.npos) return {};
    return std::string(text.substr(first, text.find_last_not_of(blanks) - first + 1));
}

std::string StringUtil::RemoveSpacesAndHifen(std::string_view text) {
    // Hyphens become spaces first, so one erase removes both. Tabs and line breaks inside the text
    // remain.
    std::string result = Trim(Replace(text, "-", " "));
    std::erase(result, ' ');
    return result;
}

std::string StringUtil::Replace(std::string_view text, std::string_view pattern,
                                std::string_view replacement) {
    // An empty pattern matches everywhere without advancing `from`, so the loop would never end.
    if (pattern.empty()) return std::string(text);
    std::string result;
    std::size_t from = 0;
    for (std::size_t at; (at = text.find(pattern, from)) != text.npos; from = at + pattern.size()) {
        result += text.substr(from, at - from);
        result += replacement;
    }
    return result += text.substr(from);
}

int StringUtil::IndexOf(std::string_view text, std::string_view needle) {
    std::size_t at = text.find(needle);
    return at == text.npos ? -1 : int(at);
}

std::vector<std::string> StringUtil::Split(std::string_view text, char separator) {
    std::vector<std::string> pieces;
    while (!text.empty()) {
        // Without a separator, the piece reaches the end of the text. For example, "a,,b," gives
        // "a", "" and "b".
        std::size_t end = std::min(text.find(separator), text.size());
        pieces.emplace_back(text.substr(0, end));
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    return pieces;
}

std::uint32_t StringUtil::HashCode(std::string_view text) {
    std::uint32_t h = 0;
    // The unsigned type keeps bytes above 127 from becoming negative where `char` is signed.
    // Overflow wraps modulo 2^32.
    for (unsigned char b : text) h = h * 65599 + b;
    return h ^ (h >> 16);
}

StringUtil& StringUtil::add(std::string_view value) {
    // The index advances even if the pattern lacks this placeholder.
    formattedText = Replace(formattedText, "{" + itoa(nextPlaceholderIndex++) + "}", value);
    return *this;
}

} // namespace kiv::util
