#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// The effects with which a page appears: one when the reader turns forward to the page, and one when the
/// reader turns back to it. The values are "PAGE TURN" and "SLIDE". Without a value there is no effect.
class DTOPageTransition : public DTO {
    RECORD(DTOPageTransition, DTO, "Page Transition")
    FIELD(std::string, ForwardTransitionType, "Forward Transition Type")
    FIELD(std::string, BackTransitionType, "Back Transition Type")
};

} // namespace pagemoor
