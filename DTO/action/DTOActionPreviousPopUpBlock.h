#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionPreviousPopUpBlock : public DTOAction {
    RECORD(DTOActionPreviousPopUpBlock, DTOAction, "Previous Pop Up Block")
};

} // namespace pagemoor
