#pragma once

#include "DTO/widget/DTOPMScrollContainer.h"

namespace pagemoor {

/// Comes to rest on one of its items.
class DTOPMScrollContainerSnap : public DTOPMScrollContainer {
    RECORD(DTOPMScrollContainerSnap, DTOPMScrollContainer, "PM Scroll Container Snap")
    FIELD(float, ScaleUpRadius, "Scale Up Radius")
    FIELD(float, ScaleUpPercentage, "Scale Up Percentage") ///< a share: 0.2 is a fifth larger
    OWNED(DTOPositionIndicator, PositionIndicator, "Position Indicator")
};

} // namespace pagemoor
