#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionStartMovie : public DTOAction {
    RECORD(DTOActionStartMovie, DTOAction, "Start Video")
    FIELD(bool, CameraFront, "Show Camera In Front")
    FIELD(float, StartTime, "Start Time")
};

} // namespace pagemoor
