#pragma once

#include "DTO/game/DTOBug.h"

namespace pagemoor {

/// A bug (an insect) that the reader must not destroy, because this ends the game.
class DTOGoodBug : public DTOBug {
    RECORD(DTOGoodBug, DTOBug, "Sprite Good Bug")
};

} // namespace pagemoor
