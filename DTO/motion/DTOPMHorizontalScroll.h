#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// The settings for scrolling to the left and right.
class DTOPMHorizontalScroll : public DTO {
    RECORD(DTOPMHorizontalScroll, DTO, "PM Horizontal Scroll")
    /// "Rotation" rotates the items instead of moving them.
    FIELD(std::string, ScrollType, "ScrollType")
    /// The width of the scrolled content. This value is only used if all items fit into the visible part.
    /// Otherwise, the width is calculated from the items. If "Circulate" is 1, the content is repeated
    /// without end.
    FIELD(float, ContainerSize, "Container Size", 2048)
    FIELD(float, Damping, "Damping", 1.05f) ///< the speed is divided by this value 60 times per second
    FIELD(bool, InverseDirection, "Inverse Direction")
    /// Whether the content is repeated without end. Items disappear at the position of the first item, so
    /// place the first item outside the visible part.
    FIELD(bool, Circulate, "Circulate")
    /// Whether the items slide back when the reader has pulled the first or last item too far.
    FIELD(bool, UseMoveEffect, "Use Move Effect", true)
    FIELD(float, Padding, "Padding After Last Item")
};

} // namespace pagemoor
