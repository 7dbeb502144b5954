#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Pauses all other items of the page until an "Action Resume All Actions" runs. Paused buttons cannot open
/// popups. Popups that are opened in another way still work, including the items inside them. Looped sounds
/// continue.
class DTOActionPauseAllActions : public DTOAction {
    RECORD(DTOActionPauseAllActions, DTOAction, "Action Pause All Actions")
};

} // namespace pagemoor
