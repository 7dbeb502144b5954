#pragma once

#include "DTO/action/DTOActionWithCondition.h"

namespace pagemoor {

/// Looks for titles that are sold together.
class DTOActionUpdatePackProducts : public DTOActionWithCondition {
    RECORD(DTOActionUpdatePackProducts, DTOActionWithCondition, "Action Update Pack Products")
};

} // namespace pagemoor
