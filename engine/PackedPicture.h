#pragma once

#include "engine/Image.h"

namespace engine {

/// A picture that stands inside a text file: its bytes, compressed or not, as base 64. The name is for the
/// log. Null when it cannot be read.
Ptr<Image> unpackPicture(std::string_view base64, std::string_view name);

} // namespace engine
