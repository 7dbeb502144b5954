#pragma once

#include "DTO/game/DTOBug.h"

namespace pagemoor {

/// A bug that scores a point when the reader taps it.
class DTOBadBug : public DTOBug {
    RECORD(DTOBadBug, DTOBug, "Sprite Bad Bug")
};

} // namespace pagemoor
