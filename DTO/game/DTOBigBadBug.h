#pragma once

#include "DTO/game/DTOBug.h"

namespace pagemoor {

/// A bug that releases five bad bugs when it is destroyed.
class DTOBigBadBug : public DTOBug {
    RECORD(DTOBigBadBug, DTOBug, "Sprite Big Bad Bug")
};

} // namespace pagemoor
