#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Updates an item that shows titles (books) of the store.
class DTOActionUpdateItem : public DTOAction {
    RECORD(DTOActionUpdateItem, DTOAction, "Update Item")
};

} // namespace pagemoor
