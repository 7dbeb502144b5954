#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Compatibility: existing books contain this action. It has no effect.
class DTOActionCancelChallenge : public DTOAction {
    RECORD(DTOActionCancelChallenge, DTOAction, "Cancel Challenge")
};

} // namespace pagemoor
