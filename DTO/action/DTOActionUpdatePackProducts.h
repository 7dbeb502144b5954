#pragma once

#include "DTO/action/DTOActionWithCondition.h"

namespace pagemoor {

class DTOActionUpdatePackProducts : public DTOActionWithCondition {
    RECORD(DTOActionUpdatePackProducts, DTOActionWithCondition, "Action Update Pack Products")
};

} // namespace pagemoor
