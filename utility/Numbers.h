#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace kiv::util {

/// Parses the number at the beginning of a text. Leading spaces are ignored. The decimal separator is always
/// a point, regardless of the device's language. The result is 0 if there are no digits. A number out of
/// range becomes the nearest possible number.
int toInt(std::string_view text);
std::int64_t toInt64(std::string_view text);
std::uint64_t toUInt64(std::string_view text);
float toFloat(std::string_view text);
double toDouble(std::string_view text);

/// Formats a number with six decimals.
std::string toText(double value);

} // namespace kiv::util
