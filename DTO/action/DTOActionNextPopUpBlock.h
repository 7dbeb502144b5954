#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Shows the next block on top of a dimmed picture of this one.
class DTOActionNextPopUpBlock : public DTOAction {
    RECORD(DTOActionNextPopUpBlock, DTOAction, "Next Pop Up Block")
};

} // namespace pagemoor
