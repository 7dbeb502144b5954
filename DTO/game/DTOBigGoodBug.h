#pragma once

#include "DTO/game/DTOBug.h"

namespace pagemoor {

class DTOBigGoodBug : public DTOBug {
    RECORD(DTOBigGoodBug, DTOBug, "Sprite Big Good Bug")
};

} // namespace pagemoor
