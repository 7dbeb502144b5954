#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// How a page comes when the reader turns forward, and how when back.
class DTOPageTransition : public DTO {
    RECORD(DTOPageTransition, DTO, "Page Transition")
    FIELD(std::string, ForwardTransitionType, "Forward Transition Type")
    FIELD(std::string, BackTransitionType, "Back Transition Type")
};

} // namespace pagemoor
