#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Keeps the item, and all in it, from being touched.
class DTOActionDeactivate : public DTOAction {
    RECORD(DTOActionDeactivate, DTOAction, "Deactivate")
};

} // namespace pagemoor
