#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// A position of the camera. It defines which part of the page is visible when the camera has arrived there.
///
/// "Position X" is measured from the left edge of the widest supported screen, and not from the left edge of
/// the page. On a page with a width of 1024 points, it is therefore 170 greater than for other items.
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
