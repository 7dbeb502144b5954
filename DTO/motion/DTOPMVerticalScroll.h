#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// The settings for scrolling up and down.
class DTOPMVerticalScroll : public DTO {
    RECORD(DTOPMVerticalScroll, DTO, "PM Vertical Scroll")
    /// "Rotation" rotates the items instead of moving them.
    FIELD(std::string, ScrollType, "ScrollType")
    /// The size after which the items repeat, if "Circulate" is 1. Otherwise the size is calculated from the
    /// items.
    FIELD(float, ContainerSize, "Container Size", 2048)
    FIELD(float, Damping, "Damping", 1.05f) ///< the speed is divided by this value 60 times per second
    FIELD(bool, InverseDirection, "Inverse Direction")
    FIELD(bool, Circulate, "Circulate")
    /// Whether items slide back after the reader has pulled them past the end.
    FIELD(bool, UseMoveEffect, "Use Move Effect", true)
};

} // namespace pagemoor
