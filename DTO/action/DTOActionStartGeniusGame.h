#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionStartGeniusGame : public DTOAction {
    RECORD(DTOActionStartGeniusGame, DTOAction, "Action Start Genius Game")
};

} // namespace pagemoor
