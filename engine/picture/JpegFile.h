#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// Decodes a JPEG file to rows of RGBA pixels. Width and height are divided by `sizeDivisor` (1, 2, 4 or 8)
/// and rounded up. If `sizeDivisor` is greater than 1, the full-size image is never in memory.
///
/// If the header of the file is damaged, the result is empty and `reason` contains the error. If image data
/// is missing or damaged, that part of the image is wrong, and no error is reported. Therefore
/// `PictureFile::decode` refuses incomplete files before it calls this function.
std::vector<std::uint8_t> decodeJpeg(std::string_view file, unsigned sizeDivisor, std::string& reason);
/// Returns the content of a JPEG file. `pixels` contains rows of RGBA pixels, whose alpha is ignored. Returns
/// an empty string if this fails.
std::string encodeJpeg(const std::vector<std::uint8_t>& pixels, int width, int height);

} // namespace engine
