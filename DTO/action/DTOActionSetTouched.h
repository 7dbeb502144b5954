#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Marks the item as touched. This is useful on pages that wait until the reader has touched all items.
class DTOActionSetTouched : public DTOAction {
    RECORD(DTOActionSetTouched, DTOAction, "Set Touched")
};

} // namespace pagemoor
