#pragma once

#include "engine/picture/Image.h"

#include <string>

namespace pagemoor {

/// Reads an image that the open book refers to, from its own file or from a loaded sprite sheet. If neither
/// exists, the function logs an error and returns null.
kiv::util::Ptr<engine::Image> readBookPicture(const std::string& name);

} // namespace pagemoor
