#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionUpdateItem : public DTOAction {
    RECORD(DTOActionUpdateItem, DTOAction, "Update Item")
};

} // namespace pagemoor
