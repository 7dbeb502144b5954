#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Shows the next block of a "Page Item Block" like a popup: in front of a darkened screenshot of the current
/// block.
class DTOActionNextPopUpBlock : public DTOAction {
    RECORD(DTOActionNextPopUpBlock, DTOAction, "Next Pop Up Block")
};

} // namespace pagemoor
