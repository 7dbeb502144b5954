#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionAcceptChallenge : public DTOAction {
    RECORD(DTOActionAcceptChallenge, DTOAction, "Accept Challenge")
};

} // namespace pagemoor
