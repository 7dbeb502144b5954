#include "utility/Numbers.h"

#include <algorithm>
#include <charconv>
#include <limits>

#include <locale.h>
#include <stdlib.h>

namespace kiv::util {

namespace {

std::string_view skipLeadingBlanks(std::string_view text) {
    return text.substr(std::min(text.find_first_not_of(" \t\r\n\v\f"), text.size()));
}

template <class T>
T parse(std::string_view text) {
    text = skipLeadingBlanks(text);
    if (text.starts_with('+')) text.remove_prefix(1);
    T value = 0;
    auto result = std::from_chars(text.data(), text.data() + text.size(), value);
    if (result.ec != std::errc::result_out_of_range) return value;
    return text.starts_with('-') ? std::numeric_limits<T>::lowest() : std::numeric_limits<T>::max();
}

template <class T>
T clamped(double value) {
    constexpr double most = std::numeric_limits<T>::max();
    return T(std::clamp(value, -most, most));
}

} // namespace

int toInt(std::string_view text) { return parse<int>(text); }
std::int64_t toInt64(std::string_view text) { return parse<std::int64_t>(text); }
std::uint64_t toUInt64(std::string_view text) { return parse<std::uint64_t>(text); }

double toDouble(std::string_view text) {
    // `std::from_chars` is not used, because the standard library on phones does not support it for
    // floating-point numbers.
    static const locale_t plain = newlocale(LC_ALL_MASK, "C", nullptr);
    text = skipLeadingBlanks(text);
    // Only characters of a number are passed to `strtod_l`, because it would also accept "nan" and "inf".
    const std::string number(text.substr(0, text.find_first_not_of("+-.0123456789eE")));
    return clamped<double>(strtod_l(number.c_str(), nullptr, plain));
}

float toFloat(std::string_view text) { return clamped<float>(toDouble(text)); }

std::string toText(double value) {
    char text[400];
    return {text, std::to_chars(text, text + sizeof text, value, std::chars_format::fixed, 6).ptr};
}

} // namespace kiv::util
