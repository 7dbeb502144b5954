#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Zooms the page on phones, if the page has "Allow Pan And Zoom". The next action does not wait for the end
/// of the zoom. While a page is zooming, further "Zoom To" actions have no effect.
class DTOActionZoomTo : public DTOAction {
    RECORD(DTOActionZoomTo, DTOAction, "Zoom To")
    FIELD(float, Value, "Value", 1)
    FIELD(float, Duration, "Duration", 2)
    /// x = 0 is the left edge of the widest supported screen. On a page with a width of 1024 points, this is
    /// 170 points to the left of the page.
    FIELD(int, CenterPointX, "Center Point X")
    FIELD(int, CenterPointY, "Center Point Y")
};

} // namespace pagemoor
