#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Starts a "Genius Game", in which the reader repeats a tune.
class DTOActionStartGeniusGame : public DTOAction {
    RECORD(DTOActionStartGeniusGame, DTOAction, "Action Start Genius Game")
};

} // namespace pagemoor
