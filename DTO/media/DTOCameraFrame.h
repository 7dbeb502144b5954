#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// A part of the picture that a camera shows.
class DTOCameraFrame : public DTOPageItem {
    RECORD(DTOCameraFrame, DTOPageItem, "Camera Frame")
    FIELD(float, TransitionFromPrevious, "Transition From Previous")
    FIELD(float, FrameDelay, "Frame Delay")
    FIELD(bool, UseAutomaticTransition, "Use Automatic Transition", true)
    FIELD(std::string, FrameRefItemId, "Camera Frame Reference Item Id") ///< without effect
};

} // namespace pagemoor
