#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// The settings for scrolling to the left and right.
class DTOPMHorizontalScroll : public DTO {
    RECORD(DTOPMHorizontalScroll, DTO, "PM Horizontal Scroll")
    /// "Rotation" rotates the items instead of moving them.
    FIELD(std::string, ScrollType, "ScrollType")
    FIELD(float, ContainerSize, "Container Size", 2048)
    FIELD(float, Damping, "Damping", 1.05f) ///< the speed is divided by this value 60 times per second
    FIELD(bool, InverseDirection, "Inverse Direction")
    FIELD(bool, Circulate, "Circulate")
    /// Whether items slide back after the reader has pulled them past the end.
    FIELD(bool, UseMoveEffect, "Use Move Effect", true)
    FIELD(float, Padding, "Padding After Last Item")
};

} // namespace pagemoor
