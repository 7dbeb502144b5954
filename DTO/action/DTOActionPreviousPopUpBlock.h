#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Goes back to the block below, and shows its picture meanwhile.
class DTOActionPreviousPopUpBlock : public DTOAction {
    RECORD(DTOActionPreviousPopUpBlock, DTOAction, "Previous Pop Up Block")
};

} // namespace pagemoor
