#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// The settings for scrolling up and down.
class DTOPMVerticalScroll : public DTO {
    RECORD(DTOPMVerticalScroll, DTO, "PM Vertical Scroll")
    /// "Rotation" rotates the items instead of moving them.
    FIELD(std::string, ScrollType, "ScrollType")
    /// The height of the scrolled content. This value is only used if all items fit into the visible part.
    /// Otherwise, the height is calculated from the items. If "Circulate" is 1, the content is repeated
    /// without end.
    FIELD(float, ContainerSize, "Container Size", 2048)
    FIELD(float, Damping, "Damping", 1.05f) ///< the speed is divided by this value 60 times per second
    FIELD(bool, InverseDirection, "Inverse Direction")
    FIELD(bool, Circulate, "Circulate")
    /// Whether the items slide back when the reader has pulled the first or last item too far.
    FIELD(bool, UseMoveEffect, "Use Move Effect", true)
};

} // namespace pagemoor
