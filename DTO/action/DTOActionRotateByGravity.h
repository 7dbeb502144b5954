#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Rotates the item to an angle of 8 degrees. In spite of its name, it ignores the gravity.
class DTOActionRotateByGravity : public DTOAction {
    RECORD(DTOActionRotateByGravity, DTOAction, "Rotate by Gravity")
};

} // namespace pagemoor
