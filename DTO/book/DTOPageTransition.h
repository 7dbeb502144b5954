#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

class DTOPageTransition : public DTO {
    RECORD(DTOPageTransition, DTO, "Page Transition")
    FIELD(std::string, ForwardTransitionType, "Forward Transition Type")
    FIELD(std::string, BackTransitionType, "Back Transition Type")
};

} // namespace pagemoor
