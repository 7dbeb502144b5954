#pragma once

#include "Viewer/book/Page.h"

namespace pagemoor {

/// The file with the last picture that was taken of a page. Each title has its own.
constexpr const char* lastPrint = "pg_Photo.jpg";

/// Where a part of the design lies on a page that is enlarged to fill the screen; an empty one is the page.
engine::Rect findOnPage(engine::Rect part);
/// Saves a part of the page as it shows it now, without its buttons and the items that the book hides from
/// pictures. `zoomed`: as the reader sees it, and not as if nobody had enlarged it.
bool printPage(Page& page, const std::string& path, engine::Rect part, bool zoomed = false);

} // namespace pagemoor
