#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionRotateByGravity : public DTOAction {
    RECORD(DTOActionRotateByGravity, DTOAction, "Rotate by Gravity")
};

} // namespace pagemoor
