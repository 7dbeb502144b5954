#pragma once

#include "DTO/widget/DTOPMScrollContainer.h"

namespace pagemoor {

/// A scroll container that always stops with one item in the middle.
class DTOPMScrollContainerSnap : public DTOPMScrollContainer {
    RECORD(DTOPMScrollContainerSnap, DTOPMScrollContainer, "PM Scroll Container Snap")
    /// Items become larger if their distance to the middle is smaller than this value.
    FIELD(float, ScaleUpRadius, "Scale Up Radius")
    FIELD(float, ScaleUpPercentage, "Scale Up Percentage") ///< 0.2 makes the item in the middle 20 % larger
    OWNED(DTOPositionIndicator, PositionIndicator, "Position Indicator")
};

} // namespace pagemoor
