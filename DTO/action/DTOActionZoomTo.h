#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Zooms the page.
class DTOActionZoomTo : public DTOAction {
    RECORD(DTOActionZoomTo, DTOAction, "Zoom To")
    FIELD(float, Value, "Value", 1)
    FIELD(float, Duration, "Duration", 2)
    FIELD(int, CenterPointX, "Center Point X")
    FIELD(int, CenterPointY, "Center Point Y")
};

} // namespace pagemoor
