#pragma once

#include "DTO/game/DTOCharacter.h"

namespace pagemoor {

/// A bug that crawls over the page. A tap only destroys it if its "Action List" contains a "Destroy Sprite"
/// action with "Run OnClick" 1.
class DTOBug : public DTOCharacter {
    RECORD(DTOBug, DTOCharacter, "Sprite Bug")
};

} // namespace pagemoor
