#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Sends the camera of the page to a key frame.
class DTOActionGoToKeyFrame : public DTOAction {
    RECORD(DTOActionGoToKeyFrame, DTOAction, "Go To Key Frame")
    FIELD(std::string, KeyFrameId, "KeyFrame Id")
    NEEDS("KeyFrame Id")
};

} // namespace pagemoor
