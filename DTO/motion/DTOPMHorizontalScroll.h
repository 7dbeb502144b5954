#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

class DTOPMHorizontalScroll : public DTO {
    RECORD(DTOPMHorizontalScroll, DTO, "PM Horizontal Scroll")
    FIELD(std::string, ScrollType, "ScrollType")
    FIELD(float, ContainerSize, "Container Size", 2048)
    FIELD(float, Damping, "Damping", 1.05f) ///< divides the speed 60 times a second
    FIELD(bool, InverseDirection, "Inverse Direction")
    FIELD(bool, Circulate, "Circulate")
    FIELD(bool, UseMoveEffect, "Use Move Effect", true)
    FIELD(float, Padding, "Padding After Last Item")
};

} // namespace pagemoor
