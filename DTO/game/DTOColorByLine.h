#pragma once

#include "DTO/game/DTOColorByArea.h"

namespace pagemoor {

/// A picture that the reader colours by drawing lines.
class DTOColorByLine : public DTOColorByArea {
    RECORD(DTOColorByLine, DTOColorByArea, "Color By Line")
    OWNED(DTOColorByLineRegion, Region, "Color Region")
    OWNED(DTOEraserButton, EraserButton, "Eraser")
    LIST(DTOChangeRadiusButton, ChangeRadiusButtons, "Change Radius Button")
};

} // namespace pagemoor
