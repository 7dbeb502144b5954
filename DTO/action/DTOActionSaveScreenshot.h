#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Saves a screenshot of a part of the page. Other pages can show the screenshot.
class DTOActionSaveScreenshot : public DTOAction {
    RECORD(DTOActionSaveScreenshot, DTOAction, "Save Screenshot")
    FIELD(int, Width, "Width", 1024)
    FIELD(int, Height, "Height", 768)
    /// The x coordinate is measured from the left edge of the widest screen, 170 points left of the page.
    FIELD(int, X, "X")
    FIELD(int, Y, "Y")
};

} // namespace pagemoor
