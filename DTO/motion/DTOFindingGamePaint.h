#pragma once

#include "DTO/motion/DTOIluminateArea.h"

namespace pagemoor {

/// Another name for "Iluminate" in book files. Both have the same effect.
class DTOFindingGamePaint : public DTOIluminateArea {
    RECORD(DTOFindingGamePaint, DTOIluminateArea, "Find Game Paint")
};

} // namespace pagemoor
