#pragma once

#include "DTO/game/DTOCharacter.h"

namespace pagemoor {

class DTOBug : public DTOCharacter {
    RECORD(DTOBug, DTOCharacter, "Sprite Bug")
};

} // namespace pagemoor
