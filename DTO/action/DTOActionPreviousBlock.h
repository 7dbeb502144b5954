/*
 * Goes back to the previous block, with no fields beyond those of `DTOAction`.
 */
#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionPreviousBlock : public DTOAction {
    RECORD(DTOActionPreviousBlock, DTOAction, "Previous Block")
};

} // namespace pagemoor
