#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Lets the item, and all in it, be touched again.
class DTOActionActivate : public DTOAction {
    RECORD(DTOActionActivate, DTOAction, "Activate")
};

} // namespace pagemoor
