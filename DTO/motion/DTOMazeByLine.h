#pragma once

#include "DTO/motion/DTOConnectDots.h"

namespace pagemoor {

/// Lets the reader draw a line through a maze. "Sequential" and "Action On Connection Is Wrong" have no
/// effect.
class DTOMazeByLine : public DTOConnectDots {
    RECORD(DTOMazeByLine, DTOConnectDots, "Maze By Line")
};

} // namespace pagemoor
