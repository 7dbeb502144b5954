#pragma once

#include "utility/Geometry.h"
#include "utility/StringUtil.h"

#include <string>
#include <string_view>
#include <vector>

namespace pagemoor {

/// The forms in which books write their lists, colours and switches, and the cutting of narrated texts into
/// words.
class PMStringUtil {
public:
    // --- Lists: a piece without a number counts as 0.
    static std::vector<std::string> Split(std::string_view text, char separator) {
        return kiv::util::StringUtil::Split(text, separator);
    }
    static std::vector<int> ParseVectorOfInts(std::string_view text, char separator);
    static std::vector<float> ParseVectorOfFloats(std::string_view text, char separator);
    /// Throws `KIVException` when there are fewer than three numbers.
    static kiv::math::Color3 ParseColor3B(std::string_view text, char separator);
    /// The same; without a fourth number it is opaque.
    static kiv::math::Color4 ParseColor4B(std::string_view text, char separator);

    /// True for "1" and for "true" in any letters.
    static bool ParseBool(std::string_view text);
    static std::string ConvertInt(int number) { return std::to_string(number); }
    static std::string ConvertFloat(float number) { return kiv::util::StringUtil::ftoa(number); }

    static std::string ToLowerCase(std::string text);
    static std::string ToUpperCase(std::string text);
    static bool Contains(std::string_view text, std::string_view needle) {
        return text.find(needle) != text.npos;
    }
    static std::string ReplaceAll(std::string_view text, std::string_view pattern,
                                  std::string_view replacement) {
        return kiv::util::StringUtil::Replace(text, pattern, replacement);
    }

    // --- Words of UTF-8 texts, cut at blanks, hyphens and em dashes, or at blanks only
    /// Lowers `position` to the first delimiter before it, and tells its length in bytes.
    static void getNextDelimiterPosAndSize(const std::string& text, int& position, int& length,
                                           bool onlyBlank = false);
    /// Takes the first delimiter, and all before it, off the text. "" when there is none.
    static std::string getNextDelimiter(std::string& text, bool onlyBlank = false);
    /// Takes the first word, and the delimiter after it, off the text.
    static std::string getNextWord(std::string& text, bool onlyBlank = false);
    static bool hasDelimiter(const std::string& text, bool onlyBlank = false);
    static std::vector<std::string> getDelimiterArray(std::string text, bool onlyBlank = false);
    /// The words up to the first empty one, which two delimiters in a row make.
    static std::vector<std::string> SplitByDefaultDelimiters(std::string text, bool onlyBlank = false);
};

/// What ends a word.
const std::vector<std::string>& getDelimiterVector(bool onlyBlank);

} // namespace pagemoor
