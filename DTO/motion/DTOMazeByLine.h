#pragma once

#include "DTO/motion/DTOConnectDots.h"

namespace pagemoor {

/// Draws a way through a maze.
class DTOMazeByLine : public DTOConnectDots {
    RECORD(DTOMazeByLine, DTOConnectDots, "Maze By Line")
};

} // namespace pagemoor
