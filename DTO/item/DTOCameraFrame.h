#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// The part of the page that is visible when a camera has reached this frame. On a page with a width of 1024
/// points, "Position X" is 170 greater than for other items, because it is measured from the left edge of the
/// widest supported screen.
class DTOCameraFrame : public DTOPageItem {
    RECORD(DTOCameraFrame, DTOPageItem, "Camera Frame")
    FIELD(float, TransitionFromPrevious, "Transition From Previous")
    FIELD(float, FrameDelay, "Frame Delay")
    /// Whether the camera moves on to the next frame by itself. Otherwise the camera waits for a "Trigger
    /// Camera Frame Transition" action.
    FIELD(bool, UseAutomaticTransition, "Use Automatic Transition", true)
    FIELD(std::string, FrameRefItemId, "Camera Frame Reference Item Id") ///< without effect
};

} // namespace pagemoor
