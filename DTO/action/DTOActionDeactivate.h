#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionDeactivate : public DTOAction {
    RECORD(DTOActionDeactivate, DTOAction, "Deactivate")
};

} // namespace pagemoor
