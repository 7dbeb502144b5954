#pragma once

#include "DTO/action/DTOActionWithCondition.h"

namespace pagemoor {

/// Updates the list of packs, which are several titles that are sold together. The action succeeds if the
/// reader can still buy two or more packs.
class DTOActionUpdatePackProducts : public DTOActionWithCondition {
    RECORD(DTOActionUpdatePackProducts, DTOActionWithCondition, "Action Update Pack Products")
};

} // namespace pagemoor
