#pragma once

#include "DTO/game/DTOBug.h"

namespace pagemoor {

/// A bug. The reader gets a point for each tap on such a bug.
class DTOBadBug : public DTOBug {
    RECORD(DTOBadBug, DTOBug, "Sprite Bad Bug")
};

} // namespace pagemoor
