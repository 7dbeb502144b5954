#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Moves the camera of the page to the "Camera Frame" with the given id.
class DTOActionGoToKeyFrame : public DTOAction {
    RECORD(DTOActionGoToKeyFrame, DTOAction, "Go To Key Frame")
    FIELD(std::string, KeyFrameId, "KeyFrame Id")
    NEEDS("KeyFrame Id")
};

} // namespace pagemoor
