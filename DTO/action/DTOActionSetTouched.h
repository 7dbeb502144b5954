#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionSetTouched : public DTOAction {
    RECORD(DTOActionSetTouched, DTOAction, "Set Touched")
};

} // namespace pagemoor
