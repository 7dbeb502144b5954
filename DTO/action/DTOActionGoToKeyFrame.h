#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Moves a "Camera" to the "Camera Frame" with the given id. The action must be in the "Action List" of the
/// "Camera".
class DTOActionGoToKeyFrame : public DTOAction {
    RECORD(DTOActionGoToKeyFrame, DTOAction, "Go To Key Frame")
    FIELD(std::string, KeyFrameId, "KeyFrame Id")
    NEEDS("KeyFrame Id")
};

} // namespace pagemoor
