#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace kiv::util {

/// Numbers as files spell them, with a decimal point whatever the device's language. Blanks before the digits
/// and anything after them are ignored; no digits at all mean 0, and a number out of range becomes the
/// nearest in range.
int toInt(std::string_view text);
std::int64_t toInt64(std::string_view text);
std::uint64_t toUInt64(std::string_view text);
float toFloat(std::string_view text);
double toDouble(std::string_view text);

/// With six decimals.
std::string toText(double value);

} // namespace kiv::util
