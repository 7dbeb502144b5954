/*
 * Turns separated lists into numbers and colours, and takes texts apart at word delimiters. The
 * number parsers split the text first and convert each piece, and the colour parsers build on the
 * list of floats. The word functions all rely on one search for the nearest delimiter. Those that
 * return a word or delimiter also cut it off the front of the text, so calling them repeatedly
 * walks through the text.
 */
#include "utility/PMStringUtil.h"

#include "utility/KIVException.h"

#include <utility>

namespace pagemoor {

using kiv::util::StringUtil;

namespace {

// The largest `int`, so the first delimiter found lies before it and replaces it.
constexpr int notFound = 2147483647;

// Limits the value before the conversion, because converting a float outside the range of the byte
// is undefined. Fractions are cut off: 127.9 becomes 127.
std::uint8_t toColorChannel(float value) { return value >= 255 ? 255 : value > 0 ? std::uint8_t(value) : 0; }

std::vector<float> parseColorNumbers(std::string_view text, char separator, const char* tooFew) {
    std::vector<float> numbers = PMStringUtil::ParseVectorOfFloats(text, separator);
    // Counts pieces, not valid numbers: "255,x,0" passes with a green value of 0.
    if (numbers.size() < 3) throw kiv::util::KIVException(tooFew);
    return numbers;
}

} // namespace

std::vector<int> PMStringUtil::ParseVectorOfInts(std::string_view text, char separator) {
    std::vector<int> numbers;
    for (const std::string& piece : Split(text, separator)) numbers.push_back(kiv::util::toInt(piece));
    return numbers;
}

std::vector<float> PMStringUtil::ParseVectorOfFloats(std::string_view text, char separator) {
    std::vector<float> numbers;
    for (const std::string& piece : Split(text, separator)) numbers.push_back(kiv::util::toFloat(piece));
    return numbers;
}

kiv::math::Color3 PMStringUtil::ParseColor3B(std::string_view text, char separator) {
    auto n = parseColorNumbers(
        text, separator,
        "PMStringUtil::parseColor3B: cannot parse to Color3B, there must be at least 3 floats");
    return {toColorChannel(n[0]), toColorChannel(n[1]), toColorChannel(n[2])};
}

kiv::math::Color4 PMStringUtil::ParseColor4B(std::string_view text, char separator) {
    auto n = parseColorNumbers(
        text, separator,
        "PMStringUtil::parseColor4B: cannot parse to Color4B, there must be at least 4 floats");
    return {toColorChannel(n[0]), toColorChannel(n[1]), toColorChannel(n[2]),
            n.size() > 3 ? toColorChannel(n[3]) : std::uint8_t(255)};
}

// Blanks are not removed, so " true" is false.
bool PMStringUtil::ParseBool(std::string_view text) {
    return text == "1" || ToLowerCase(std::string(text)) == "true";
}

std::string PMStringUtil::ToLowerCase(std::string text) {
    StringUtil::ToLower(text);
    return text;
}

std::string PMStringUtil::ToUpperCase(std::string text) {
    StringUtil::ToUpper(text);
    return text;
}

// The em dash takes three bytes in UTF-8, which is why callers need the length of a delimiter as
// well as its position.
const std::vector<std::string>& getDelimiterVector(bool onlyBlank) {
    static const std::vector<std::string> blank{" "}, all{" ", "-", "\u2014"};
    return onlyBlank ? blank : all;
}

void PMStringUtil::getNextDelimiterPosAndSize(const std::string& text, int& position, int& length,
                                              bool onlyBlank) {
    for (const std::string& delimiter : getDelimiterVector(onlyBlank)) {
        int at = StringUtil::IndexOf(text, delimiter);
        // `position` is the best match so far, and only an earlier one replaces it. In "a-b c" the
        // space at 3 is found first, then the hyphen at 1 wins.
        if (at < 0 || at >= position) continue;
        position = at;
        length = int(delimiter.size());
    }
}

std::string PMStringUtil::getNextDelimiter(std::string& text, bool onlyBlank) {
    int position = notFound, length = -1;
    getNextDelimiterPosAndSize(text, position, length, onlyBlank);
    if (position == notFound) return {};
    std::string delimiter = text.substr(position, length);
    text.erase(0, position + length);
    return delimiter;
}

std::string PMStringUtil::getNextWord(std::string& text, bool onlyBlank) {
    int position = notFound, length = -1;
    getNextDelimiterPosAndSize(text, position, length, onlyBlank);
    // The rest of the text is the last word. Emptying the text makes the next call return an empty
    // word, which ends the loop in `SplitByDefaultDelimiters`.
    if (position == notFound) return std::exchange(text, {});
    std::string word = text.substr(0, position);
    text.erase(0, position + length);
    return word;
}

bool PMStringUtil::hasDelimiter(const std::string& text, bool onlyBlank) {
    int position = notFound, length = -1;
    getNextDelimiterPosAndSize(text, position, length, onlyBlank);
    return position != notFound;
}

std::vector<std::string> PMStringUtil::getDelimiterArray(std::string text, bool onlyBlank) {
    std::vector<std::string> delimiters;
    // Ends because each call shortens the local copy of the text. "a-b c" gives "-" and " ".
    for (std::string d; !(d = getNextDelimiter(text, onlyBlank)).empty();) delimiters.push_back(d);
    return delimiters;
}

std::vector<std::string> PMStringUtil::SplitByDefaultDelimiters(std::string text, bool onlyBlank) {
    std::vector<std::string> words;
    // "a - b" gives only "a", because the hyphen directly follows the removed space. With
    // `onlyBlank` it gives "a", "-" and "b".
    for (std::string w; !(w = getNextWord(text, onlyBlank)).empty();) words.push_back(w);
    return words;
}

} // namespace pagemoor
