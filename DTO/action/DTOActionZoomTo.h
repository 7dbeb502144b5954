#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Zooms a page that may be zoomed, on phones. What follows it does not wait, and another one that begins
/// meanwhile does nothing.
class DTOActionZoomTo : public DTOAction {
    RECORD(DTOActionZoomTo, DTOAction, "Zoom To")
    FIELD(float, Value, "Value", 1)
    FIELD(float, Duration, "Duration", 2)
    FIELD(int, CenterPointX, "Center Point X") ///< on the screen: 170 more than on the page
    FIELD(int, CenterPointY, "Center Point Y")
};

} // namespace pagemoor
