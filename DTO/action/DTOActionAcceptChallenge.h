#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Kept for books that have it; the viewer does nothing.
class DTOActionAcceptChallenge : public DTOAction {
    RECORD(DTOActionAcceptChallenge, DTOAction, "Accept Challenge")
};

} // namespace pagemoor
