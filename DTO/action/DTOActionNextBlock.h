/*
 * Shows the next block of a "Page Item Block", not as a popup.
 */
#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionNextBlock : public DTOAction {
    RECORD(DTOActionNextBlock, DTOAction, "Next Block")
};

} // namespace pagemoor
