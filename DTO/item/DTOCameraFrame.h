#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// What a camera shows. The place of its middle counts on the screen: 170 more than on the page.
class DTOCameraFrame : public DTOPageItem {
    RECORD(DTOCameraFrame, DTOPageItem, "Camera Frame")
    FIELD(float, TransitionFromPrevious, "Transition From Previous")
    FIELD(float, FrameDelay, "Frame Delay")
    FIELD(bool, UseAutomaticTransition, "Use Automatic Transition", true) ///< 0 waits for an action
    FIELD(std::string, FrameRefItemId, "Camera Frame Reference Item Id")  ///< without effect
};

} // namespace pagemoor
