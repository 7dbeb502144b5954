#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionSaveScreenshot : public DTOAction {
    RECORD(DTOActionSaveScreenshot, DTOAction, "Save Screenshot")
    FIELD(int, Width, "Width", 1024)
    FIELD(int, Height, "Height", 768)
    FIELD(int, X, "X")
    FIELD(int, Y, "Y")
};

} // namespace pagemoor
