#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Zooms the page on phones, if the page has "Allow Pan And Zoom". The next action does not wait for the end
/// of the zoom. While a page is zooming, further "Zoom To" actions have no effect.
class DTOActionZoomTo : public DTOAction {
    RECORD(DTOActionZoomTo, DTOAction, "Zoom To")
    FIELD(float, Value, "Value", 1)
    FIELD(float, Duration, "Duration", 2)
    /// The centre of the zoom. "Center Point X" is measured from the left edge of the widest supported
    /// screen, which is 170 points to the left of a page with a width of 1024 points.
    FIELD(int, CenterPointX, "Center Point X")
    FIELD(int, CenterPointY, "Center Point Y")
};

} // namespace pagemoor
