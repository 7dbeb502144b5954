#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Prevents the item and all items inside it from reacting to touches.
class DTOActionDeactivate : public DTOAction {
    RECORD(DTOActionDeactivate, DTOAction, "Deactivate")
};

} // namespace pagemoor
