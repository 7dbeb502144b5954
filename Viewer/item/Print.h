#pragma once

#include "Viewer/book/Page.h"

namespace pagemoor {

/// The file with the last picture that was taken of a page. Each title has its own.
constexpr const char* lastPrint = "pg_Photo.jpg";

/// Where a part of the design lies on a page that is enlarged to fill the screen; an empty one is the page.
engine::Rect findOnPage(engine::Rect part);
/// Saves a part of the page as it shows it now, without its buttons and the items that the book hides from
/// pictures. `zoomed`: as the reader sees it, and not as if nobody had enlarged it. False when it cannot be
/// saved, and the reader was told so.
bool printPage(Page& page, engine::Rect part, bool zoomed = false);
/// There is no picture, or it cannot be saved. The reader can try again.
void tellOfLostPicture();

} // namespace pagemoor
