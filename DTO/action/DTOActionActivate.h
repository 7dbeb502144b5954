#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Makes the item and all items inside it react to touches again.
class DTOActionActivate : public DTOAction {
    RECORD(DTOActionActivate, DTOAction, "Activate")
};

} // namespace pagemoor
