#pragma once

#include "DTO/game/DTOBug.h"

namespace pagemoor {

class DTOBadBug : public DTOBug {
    RECORD(DTOBadBug, DTOBug, "Sprite Bad Bug")
};

} // namespace pagemoor
