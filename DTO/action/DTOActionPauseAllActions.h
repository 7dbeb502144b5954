#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Stops every other item of the page until it is told to go on.
class DTOActionPauseAllActions : public DTOAction {
    RECORD(DTOActionPauseAllActions, DTOAction, "Action Pause All Actions")
};

} // namespace pagemoor
