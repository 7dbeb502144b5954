#pragma once

#include "engine/picture/PictureFile.h"

namespace engine {

/// Each of these functions decodes one file format, and calls `setSizeInFile` before it reserves memory for
/// the pixels. It returns false if `bytes` has another format, and throws an exception if the file cannot be
/// read.
bool decodePng(std::string_view bytes, PictureFile& picture);
bool decodeJpeg(std::string_view bytes, PictureFile& picture);
bool decodeTiff(std::string_view bytes, PictureFile& picture);
bool decodePvr(std::string_view bytes, PictureFile& picture);

/// Returns the number in the 4 bytes from `offset`, which begin with the highest byte. Bytes after the end of
/// `bytes` are ignored.
std::uint32_t readBigEndianNumber(std::string_view bytes, std::size_t offset);

/// Returns the colour profile that the file contains, or an empty string. `head` is the beginning of the
/// file.
std::string readPngColorProfile(std::string_view head);
/// Does the same for a JPEG file. `isCmyk` is set to true if the image is made for printing.
std::string readJpegColorProfile(std::string_view head, bool& isCmyk);

/// Returns the content of an image file. `pixels` contains rows of RGBA pixels, whose alpha is ignored.
/// Returns an empty string if this fails.
std::string encodePng(const std::vector<std::uint8_t>& pixels, int width, int height);
std::string encodeJpeg(const std::vector<std::uint8_t>& pixels, int width, int height);

} // namespace engine
