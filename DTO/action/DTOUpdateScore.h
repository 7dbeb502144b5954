#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Adds "Value" to a score. The value can be negative.
class DTOUpdateScore : public DTOAction {
    RECORD(DTOUpdateScore, DTOAction, "Update Score")
    FIELD(int, Value2, "Value", 1)
};

} // namespace pagemoor
