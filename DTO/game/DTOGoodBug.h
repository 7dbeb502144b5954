#pragma once

#include "DTO/game/DTOBug.h"

namespace pagemoor {

/// A bug that ends the game when the reader taps it.
class DTOGoodBug : public DTOBug {
    RECORD(DTOGoodBug, DTOBug, "Sprite Good Bug")
};

} // namespace pagemoor
