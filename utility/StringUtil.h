#pragma once

#include "utility/Numbers.h"

#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace kiv::util {

/// Functions for texts. They process bytes, not characters, and do not depend on the language of the device.
/// An object of this class is a pattern with the placeholders {0}, {1} and so on. Each call of `add` fills
/// the next placeholder.
class StringUtil {
public:
    /// Converts the letters A to Z in place. Other letters stay unchanged.
    static void ToLower(std::string& text);
    static void ToUpper(std::string& text);
    /// Removes spaces, tabs and line breaks at both ends.
    static std::string Trim(std::string_view text);
    /// Removes all spaces and hyphens. For example, "Open-Sans Bold" becomes "OpenSansBold".
    static std::string RemoveSpacesAndHifen(std::string_view text);
    /// Replaces every occurrence of `pattern`. The inserted text is not searched again.
    static std::string Replace(std::string_view text, std::string_view pattern, std::string_view replacement);
    /// Returns the position of the first `needle` in the text, or -1 if there is none.
    static int IndexOf(std::string_view text, std::string_view needle);
    static int IndexOf(std::string_view text, char needle) { return IndexOf(text, {&needle, 1}); }
    /// Returns the parts of a text, including empty parts. A separator at the end of the text does not create
    /// another part.
    static std::vector<std::string> Split(std::string_view text, char separator);
    static std::uint32_t HashCode(std::string_view text);
    static std::string HashCodeStr(std::string_view text) { return std::to_string(HashCode(text)); }

    template <std::integral T>
    static std::string itoa(T number) {
        return std::to_string(number);
    }
    /// Formats a number with six decimals.
    static std::string ftoa(double number) { return toText(number); }
    static std::string btoa(bool value) { return value ? "true" : "false"; }

    explicit StringUtil(std::string pattern = {}) : formattedText(std::move(pattern)) {}
    StringUtil& add(std::string_view value);
    StringUtil& add(const char* value) { return add(std::string_view(value)); }
    StringUtil& add(bool value) { return add(btoa(value)); }
    StringUtil& add(std::integral auto value) { return add(itoa(value)); }
    StringUtil& add(std::floating_point auto value) { return add(ftoa(value)); }
    const char* c_str() const { return formattedText.c_str(); }
    const std::string& stdString() const { return formattedText; }

private:
    std::string formattedText;
    int nextPlaceholderIndex = 0;
};

} // namespace kiv::util
