#pragma once

#include "Viewer/book/Page.h"

namespace pagemoor {

/// The name of the file with the last screenshot of a page. Each book has its own file with this name.
constexpr const char* lastScreenshotFile = "pg_Photo.jpg";

/// Returns the rectangle that a part of the page covers on the screen when the reader has not zoomed the
/// page. If `pagePart` is empty, returns the rectangle of the whole page.
engine::Rect getRectOnScreen(engine::Rect pagePart);
/// Saves a screenshot of a part of the page. Page buttons, parental gates and items with "Hide On Print
/// Screen" are left out. With `zoomed`, the screenshot shows the page with the reader's zoom. If the file
/// cannot be written, shows an error message and returns false.
bool savePageScreenshot(Page& page, engine::Rect part, bool zoomed = false);
/// Shows the message that no photo or screenshot could be saved.
void showScreenshotError();

} // namespace pagemoor
