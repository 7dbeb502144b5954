#include "utility/GeometryText.h"

#include <array>
#include <charconv>

namespace kiv::math {

namespace {

/// All numbers of the text; zeros when there are not exactly N.
template <std::size_t N>
std::array<float, N> numbers(std::string_view text) {
    std::array<float, N> found{};
    std::size_t count = 0;
    const char *at = text.data(), *end = at + text.size();
    while (at != end) {
        if (std::string_view("{}, \t\r\n").find(*at) != std::string_view::npos) {
            ++at;
            continue;
        }
        float number = 0;
        auto [next, error] = std::from_chars(at, end, number);
        if (error != std::errc() || !std::isfinite(number) || count == N) return {};
        found[count++] = number;
        at = next;
    }
    return count == N ? found : std::array<float, N>{};
}

} // namespace

Rect toRect(std::string_view text) {
    auto [x, y, width, height] = numbers<4>(text);
    return {x, y, width, height};
}

Point toPoint(std::string_view text) {
    auto [x, y] = numbers<2>(text);
    return {x, y};
}

Size toSize(std::string_view text) {
    auto [width, height] = numbers<2>(text);
    return {width, height};
}

} // namespace kiv::math
