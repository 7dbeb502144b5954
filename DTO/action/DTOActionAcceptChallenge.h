#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Compatibility: existing books contain this action. It has no effect.
class DTOActionAcceptChallenge : public DTOAction {
    RECORD(DTOActionAcceptChallenge, DTOAction, "Accept Challenge")
};

} // namespace pagemoor
