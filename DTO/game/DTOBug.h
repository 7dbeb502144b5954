#pragma once

#include "DTO/game/DTOCharacter.h"

namespace pagemoor {

/// A bug that crawls over the page.
class DTOBug : public DTOCharacter {
    RECORD(DTOBug, DTOCharacter, "Sprite Bug")
};

} // namespace pagemoor
