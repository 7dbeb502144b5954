#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Adds to the score, or takes from it.
class DTOUpdateScore : public DTOAction {
    RECORD(DTOUpdateScore, DTOAction, "Update Score")
    FIELD(int, Value2, "Value", 1)
};

} // namespace pagemoor
