#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionNextPopUpBlock : public DTOAction {
    RECORD(DTOActionNextPopUpBlock, DTOAction, "Next Pop Up Block")
};

} // namespace pagemoor
