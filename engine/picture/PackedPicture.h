#pragma once

#include "engine/picture/Image.h"

#include <optional>

namespace engine {

/// What a compressed file holds, as ".gz" and ".ccz" files do; nothing for any other, or a damaged one.
std::optional<std::string> unpack(std::string_view file);

/// A picture that stands inside a text file: its bytes, compressed or not, as base 64. The name is for the
/// log. Null when it cannot be read.
Ptr<Image> unpackPicture(std::string_view base64, std::string_view name);

} // namespace engine
