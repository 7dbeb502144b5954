/*
 * Pauses a video. The action adds no fields to those of `DTOAction`.
 */
#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionPauseVideo : public DTOAction {
    RECORD(DTOActionPauseVideo, DTOAction, "Pause Video")
};

} // namespace pagemoor
