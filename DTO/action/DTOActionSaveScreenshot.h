#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Takes a picture of a part of the screen, which other pages can show.
class DTOActionSaveScreenshot : public DTOAction {
    RECORD(DTOActionSaveScreenshot, DTOAction, "Save Screenshot")
    FIELD(int, Width, "Width", 1024)
    FIELD(int, Height, "Height", 768)
    FIELD(int, X, "X") ///< on the screen: 170 more than on the page
    FIELD(int, Y, "Y")
};

} // namespace pagemoor
