#include "utility/GeometryText.h"

#include "utility/Numbers.h"

#include <algorithm>
#include <array>

namespace kiv::math {

namespace {

/// Returns the numbers in the text. If there are not exactly N numbers, returns N zeros.
template <std::size_t N>
std::array<float, N> parseNumbers(std::string_view text) {
    constexpr std::string_view between = "{}, \t\r\n", digits = "+-.0123456789eE";
    std::array<float, N> found{};
    std::size_t count = 0;
    while (true) {
        text.remove_prefix(std::min(text.find_first_not_of(between), text.size()));
        if (text.empty()) return count == N ? found : std::array<float, N>{};
        const std::string_view number = text.substr(0, text.find_first_of(between));
        if (count == N || number.find_first_not_of(digits) != number.npos) return {};
        found[count++] = kiv::util::toFloat(number);
        text.remove_prefix(number.size());
    }
}

} // namespace

Rect toRect(std::string_view text) {
    auto [x, y, width, height] = parseNumbers<4>(text);
    return {x, y, width, height};
}

Point toPoint(std::string_view text) {
    auto [x, y] = parseNumbers<2>(text);
    return {x, y};
}

Size toSize(std::string_view text) {
    auto [width, height] = parseNumbers<2>(text);
    return {width, height};
}

} // namespace kiv::math
