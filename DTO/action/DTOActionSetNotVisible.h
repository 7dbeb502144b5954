#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Hides the item.
class DTOActionSetNotVisible : public DTOAction {
    RECORD(DTOActionSetNotVisible, DTOAction, "Set Not Visible")
};

} // namespace pagemoor
