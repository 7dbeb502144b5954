#pragma once

#include "DTO/motion/DTOConnectDots.h"

namespace pagemoor {

/// Lets the reader draw a line through a maze.
class DTOMazeByLine : public DTOConnectDots {
    RECORD(DTOMazeByLine, DTOConnectDots, "Maze By Line")
};

} // namespace pagemoor
