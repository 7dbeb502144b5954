#pragma once

#include "engine/picture/Image.h"

#include <string>

namespace pagemoor {

/// The pixels of a picture that the open book names: from its own file, else from a loaded sheet. Null, with
/// a line in the log, when it is in neither.
kiv::util::Ptr<engine::Image> readBookPicture(const std::string& name);

} // namespace pagemoor
