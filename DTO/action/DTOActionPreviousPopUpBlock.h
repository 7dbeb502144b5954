#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Returns to the block that was visible before a "Next Pop Up Block" action.
class DTOActionPreviousPopUpBlock : public DTOAction {
    RECORD(DTOActionPreviousPopUpBlock, DTOAction, "Previous Pop Up Block")
};

} // namespace pagemoor
