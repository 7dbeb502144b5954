#pragma once

#include "Viewer/book/Page.h"

namespace pagemoor {

/// Saves a part of the design as the page shows it now, without the items that the book hides from pictures.
bool printPage(Page& page, const std::string& path, engine::Rect part);

} // namespace pagemoor
