#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionActivate : public DTOAction {
    RECORD(DTOActionActivate, DTOAction, "Activate")
};

} // namespace pagemoor
