#include "utility/Numbers.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <limits>

namespace kiv::util {

namespace {

/// Whether a number out of range is too small, and not too large.
bool isTiny(std::string_view text) {
    std::size_t exponent = text.find_first_of("eE");
    if (exponent != text.npos) return text.substr(exponent + 1).starts_with('-');
    return text.find_first_of("123456789") > text.find('.');
}

template <class T>
T parse(std::string_view text) {
    text.remove_prefix(std::min(text.find_first_not_of(" \t\r\n\v\f"), text.size()));
    if (text.starts_with('+')) text.remove_prefix(1);
    T value = 0;
    auto result = std::from_chars(text.data(), text.data() + text.size(), value);
    if (result.ec != std::errc::result_out_of_range) return value;
    if (std::is_floating_point_v<T> && isTiny(text)) return 0;
    using Limits = std::numeric_limits<T>;
    return text.starts_with('-') ? Limits::lowest() : Limits::max();
}

} // namespace

int toInt(std::string_view text) { return parse<int>(text); }
std::int64_t toInt64(std::string_view text) { return parse<std::int64_t>(text); }
std::uint64_t toUInt64(std::string_view text) { return parse<std::uint64_t>(text); }

double toDouble(std::string_view text) {
    double value = parse<double>(text);
    return std::isfinite(value) ? value : 0; // "nan" and "inf" are no numbers
}

float toFloat(std::string_view text) {
    constexpr double most = std::numeric_limits<float>::max();
    return float(std::clamp(toDouble(text), -most, most));
}

std::string toText(double value) {
    char text[400];
    return {text, std::to_chars(text, text + sizeof text, value, std::chars_format::fixed, 6).ptr};
}

} // namespace kiv::util
