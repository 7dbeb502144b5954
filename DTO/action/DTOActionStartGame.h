#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Compatibility: existing books contain this action. It has no effect.
class DTOActionStartGame : public DTOAction {
    RECORD(DTOActionStartGame, DTOAction, "Action Start Game")
};

} // namespace pagemoor
