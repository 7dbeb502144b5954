#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Kept for books that have it; the viewer does nothing.
class DTOActionStartGame : public DTOAction {
    RECORD(DTOActionStartGame, DTOAction, "Action Start Game")
};

} // namespace pagemoor
