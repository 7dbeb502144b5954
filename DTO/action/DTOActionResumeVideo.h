/*
 * Continues a paused video. The action adds no fields to those of `DTOAction`.
 */
#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionResumeVideo : public DTOAction {
    RECORD(DTOActionResumeVideo, DTOAction, "Resume Video")
};

} // namespace pagemoor
