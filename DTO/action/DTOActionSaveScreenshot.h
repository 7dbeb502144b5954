#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Saves a screenshot of a part of the page. With the default values, the screenshot shows the whole page.
/// Other pages can show the screenshot.
class DTOActionSaveScreenshot : public DTOAction {
    RECORD(DTOActionSaveScreenshot, DTOAction, "Save Screenshot")
    FIELD(int, Width, "Width", 1024)
    FIELD(int, Height, "Height", 768)
    /// The position of the part. "X" is measured from the left edge of the widest supported screen, which is
    /// 170 points to the left of a page with a width of 1024 points.
    FIELD(int, X, "X")
    FIELD(int, Y, "Y")
};

} // namespace pagemoor
