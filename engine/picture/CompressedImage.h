#pragma once

#include "engine/picture/Image.h"

#include <optional>

namespace engine {

/// Decompresses the content of a ".gz" or ".ccz" file. Returns nothing if the data is damaged or has another
/// format.
std::optional<std::string> decompress(std::string_view file);

/// Decodes an image file that is embedded in a text file as base64. The image file may be compressed. `name`
/// is only used in error messages. Returns null if the image cannot be read.
Ptr<Image> decodeBase64Image(std::string_view base64, std::string_view name);

} // namespace engine
