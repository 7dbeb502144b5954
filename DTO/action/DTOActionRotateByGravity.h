#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Lets the item hang a little to the side.
class DTOActionRotateByGravity : public DTOAction {
    RECORD(DTOActionRotateByGravity, DTOAction, "Rotate by Gravity")
};

} // namespace pagemoor
