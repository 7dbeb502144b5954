#pragma once

#include "DTO/game/DTOBug.h"

namespace pagemoor {

/// A bug that gives the reader a point when it is destroyed. If a tap shall destroy the bug, its "Action
/// List" needs a "Destroy Sprite" action, for example with "Run OnClick" 1.
class DTOBadBug : public DTOBug {
    RECORD(DTOBadBug, DTOBug, "Sprite Bad Bug")
};

} // namespace pagemoor
