#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Kept for books that have it; the viewer does nothing.
class DTOActionCancelChallenge : public DTOAction {
    RECORD(DTOActionCancelChallenge, DTOAction, "Cancel Challenge")
};

} // namespace pagemoor
