#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionStartGame : public DTOAction {
    RECORD(DTOActionStartGame, DTOAction, "Action Start Game")
};

} // namespace pagemoor
