#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionGoToBlock : public DTOAction {
    RECORD(DTOActionGoToBlock, DTOAction, "Go To Block")
    FIELD(int, BlockIndex, "Block Index", -1)
};

} // namespace pagemoor
