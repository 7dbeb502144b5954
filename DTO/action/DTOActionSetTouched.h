#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Lets the item count as touched.
class DTOActionSetTouched : public DTOAction {
    RECORD(DTOActionSetTouched, DTOAction, "Set Touched")
};

} // namespace pagemoor
