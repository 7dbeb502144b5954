#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// RGBA rows of a JPEG file, with each side a `shrink`th of the file's (1, 2, 4 or 8, rounded up): what is
/// left out is never in memory. Empty, with the reason, when the file is damaged.
std::vector<std::uint8_t> decodeJpeg(std::string_view file, unsigned shrink, std::string& reason);
/// The whole file for RGBA rows, without their alpha. Empty when it cannot be made.
std::string encodeJpeg(const std::vector<std::uint8_t>& pixels, int width, int height);

} // namespace engine
