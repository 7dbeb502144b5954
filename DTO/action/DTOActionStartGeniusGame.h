#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Starts the game of repeating a tune.
class DTOActionStartGeniusGame : public DTOAction {
    RECORD(DTOActionStartGeniusGame, DTOAction, "Action Start Genius Game")
};

} // namespace pagemoor
