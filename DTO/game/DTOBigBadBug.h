#pragma once

#include "DTO/game/DTOBug.h"

namespace pagemoor {

class DTOBigBadBug : public DTOBug {
    RECORD(DTOBigBadBug, DTOBug, "Sprite Big Bad Bug")
};

} // namespace pagemoor
