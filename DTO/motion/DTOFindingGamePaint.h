#pragma once

#include "DTO/motion/DTOIluminateArea.h"

namespace pagemoor {

/// An ordinary "Iluminate" under another name.
class DTOFindingGamePaint : public DTOIluminateArea {
    RECORD(DTOFindingGamePaint, DTOIluminateArea, "Find Game Paint")
};

} // namespace pagemoor
