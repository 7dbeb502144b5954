#pragma once

#include "DTO/game/DTOBug.h"

namespace pagemoor {

/// A bug that releases five good bugs when it is destroyed.
class DTOBigGoodBug : public DTOBug {
    RECORD(DTOBigGoodBug, DTOBug, "Sprite Big Good Bug")
};

} // namespace pagemoor
