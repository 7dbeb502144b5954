#pragma once

#include "DTO/motion/DTOIluminateArea.h"

namespace pagemoor {

class DTOFindingGamePaint : public DTOIluminateArea {
    RECORD(DTOFindingGamePaint, DTOIluminateArea, "Find Game Paint")
};

} // namespace pagemoor
