#pragma once

#include "utility/Numbers.h"

#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace kiv::util {

/// Texts as bytes; nothing here decodes characters, and nothing depends on the device's language. As an
/// object it fills the places {0}, {1}, ... of a pattern, one with every `add`.
class StringUtil {
public:
    /// Only the letters A to Z change.
    static void ToLower(std::string& text);
    static void ToUpper(std::string& text);
    /// Without the blanks, tabs and line ends around it.
    static std::string Trim(std::string_view text);
    /// "Open-Sans Bold" becomes "OpenSansBold".
    static std::string RemoveSpacesAndHifen(std::string_view text);
    /// Every occurrence; what was put in is not searched again.
    static std::string Replace(std::string_view text, std::string_view pattern, std::string_view replacement);
    /// -1 when it is not there.
    static int IndexOf(std::string_view text, std::string_view needle);
    static int IndexOf(std::string_view text, char needle) { return IndexOf(text, {&needle, 1}); }
    /// Empty pieces count, but a separator at the very end begins no further piece.
    static std::vector<std::string> Split(std::string_view text, char separator);
    static std::uint32_t HashCode(std::string_view text);
    static std::string HashCodeStr(std::string_view text) { return std::to_string(HashCode(text)); }

    template <std::integral T>
    static std::string itoa(T number) {
        return std::to_string(number);
    }
    /// With six decimals.
    static std::string ftoa(double number) { return toText(number); }
    static std::string btoa(bool value) { return value ? "true" : "false"; }

    explicit StringUtil(std::string pattern = {}) : text(std::move(pattern)) {}
    StringUtil& add(std::string_view value);
    StringUtil& add(const char* value) { return add(std::string_view(value)); }
    StringUtil& add(bool value) { return add(btoa(value)); }
    StringUtil& add(std::integral auto value) { return add(itoa(value)); }
    StringUtil& add(std::floating_point auto value) { return add(ftoa(value)); }
    const char* c_str() const { return text.c_str(); }
    const std::string& stdString() const { return text; }

private:
    std::string text;
    int next = 0;
};

} // namespace kiv::util
