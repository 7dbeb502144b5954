#pragma once

#include "utility/Geometry.h"
#include "utility/StringUtil.h"

#include <string>
#include <string_view>
#include <vector>

namespace pagemoor {

/// Parses the lists, colours and booleans of book files, and splits narrated texts into words.
class PMStringUtil {
public:
    // --- Lists. In lists of numbers, an element that does not begin with a number becomes 0
    static std::vector<std::string> Split(std::string_view text, char separator) {
        return kiv::util::StringUtil::Split(text, separator);
    }
    static std::vector<int> ParseVectorOfInts(std::string_view text, char separator);
    static std::vector<float> ParseVectorOfFloats(std::string_view text, char separator);
    /// Parses the red, green and blue values of a colour. Throws `KIVException` if the text has fewer than
    /// three numbers.
    static kiv::math::Color3 ParseColor3B(std::string_view text, char separator);
    /// Parses a colour with an optional fourth number for the opacity. Without that number the colour is
    /// opaque. Throws `KIVException` if the text has fewer than three numbers.
    static kiv::math::Color4 ParseColor4B(std::string_view text, char separator);

    /// Returns true for "1" and for "true", regardless of upper and lower case.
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

    // --- Words of UTF-8 texts. Words are separated by spaces, hyphens and em dashes, or only by spaces if
    // `onlyBlank` is true
    /// Searches the text from its beginning up to the index `position` for a delimiter. Stores the index of
    /// the first delimiter in `position`, and its length in bytes in `length`. If there is no delimiter, both
    /// parameters stay unchanged.
    static void getNextDelimiterPosAndSize(const std::string& text, int& position, int& length,
                                           bool onlyBlank = false);
    /// Removes the beginning of the text up to and including the first delimiter, and returns the delimiter.
    /// If there is no delimiter, the text stays unchanged and the result is empty.
    static std::string getNextDelimiter(std::string& text, bool onlyBlank = false);
    /// Removes the first word and the delimiter after it from the text. Returns the word.
    static std::string getNextWord(std::string& text, bool onlyBlank = false);
    static bool hasDelimiter(const std::string& text, bool onlyBlank = false);
    /// Returns the delimiters that occur in the text, in their order.
    static std::vector<std::string> getDelimiterArray(std::string text, bool onlyBlank = false);
    /// Returns the words of a text. Stops at the first empty word, for example between two adjacent spaces.
    static std::vector<std::string> SplitByDefaultDelimiters(std::string text, bool onlyBlank = false);
};

/// Returns all delimiters that can separate words.
const std::vector<std::string>& getDelimiterVector(bool onlyBlank);

} // namespace pagemoor
