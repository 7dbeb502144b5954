/*
 * Stops a video. The action adds no fields to those of `DTOAction`.
 */
#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionStopVideo : public DTOAction {
    RECORD(DTOActionStopVideo, DTOAction, "Stop Video")
};

} // namespace pagemoor
