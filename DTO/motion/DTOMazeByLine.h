#pragma once

#include "DTO/motion/DTOConnectDots.h"

namespace pagemoor {

class DTOMazeByLine : public DTOConnectDots {
    RECORD(DTOMazeByLine, DTOConnectDots, "Maze By Line")
};

} // namespace pagemoor
