#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionCancelChallenge : public DTOAction {
    RECORD(DTOActionCancelChallenge, DTOAction, "Cancel Challenge")
};

} // namespace pagemoor
