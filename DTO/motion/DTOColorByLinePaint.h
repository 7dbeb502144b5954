#pragma once

#include "DTO/motion/DTOPaint.h"

namespace pagemoor {

/// Paints lines with the colour of the chosen pencil.
class DTOColorByLinePaint : public DTOPaint {
    RECORD(DTOColorByLinePaint, DTOPaint, "Color By Line Paint")
    FIELD(float, EraseRadius, "Erase Radius", 10)
};

} // namespace pagemoor
