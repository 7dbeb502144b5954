#pragma once

#include "DTO/game/DTOBug.h"

namespace pagemoor {

/// A bug that gives the reader a point when it is destroyed. A tap only destroys it if its "Action List"
/// contains a "Destroy Sprite" action with "Run OnClick" 1.
class DTOBadBug : public DTOBug {
    RECORD(DTOBadBug, DTOBug, "Sprite Bad Bug")
};

} // namespace pagemoor
