#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

class DTOPMVerticalScroll : public DTO {
    RECORD(DTOPMVerticalScroll, DTO, "PM Vertical Scroll")
    FIELD(std::string, ScrollType, "ScrollType")
    FIELD(float, ContainerSize, "Container Size", 2048) ///< with "Circulate"; else the items tell it
    FIELD(float, Damping, "Damping", 1.05f)             ///< divides the speed 60 times a second
    FIELD(bool, InverseDirection, "Inverse Direction")
    FIELD(bool, Circulate, "Circulate")
    FIELD(bool, UseMoveEffect, "Use Move Effect", true)
};

} // namespace pagemoor
