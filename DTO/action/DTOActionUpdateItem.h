#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Lets an item read its record anew.
class DTOActionUpdateItem : public DTOAction {
    RECORD(DTOActionUpdateItem, DTOAction, "Update Item")
};

} // namespace pagemoor
