#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionGoToKeyFrame : public DTOAction {
    RECORD(DTOActionGoToKeyFrame, DTOAction, "Go To Key Frame")
    FIELD(std::string, KeyFrameId, "KeyFrame Id")
};

} // namespace pagemoor
