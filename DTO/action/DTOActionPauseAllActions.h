#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Stops every other item of the page until it is told to go on. Popups and gates still open and close, and
/// what lies in one that opens is awake; the buttons that rest with the page open none.
class DTOActionPauseAllActions : public DTOAction {
    RECORD(DTOActionPauseAllActions, DTOAction, "Action Pause All Actions")
};

} // namespace pagemoor
