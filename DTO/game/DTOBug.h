#pragma once

#include "DTO/game/DTOCharacter.h"

namespace pagemoor {

/// A bug that crawls over the page. If a tap shall destroy the bug, its "Action List" needs a "Destroy
/// Sprite" action, for example with "Run OnClick" 1.
class DTOBug : public DTOCharacter {
    RECORD(DTOBug, DTOCharacter, "Sprite Bug")
};

} // namespace pagemoor
