#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionSetNotVisible : public DTOAction {
    RECORD(DTOActionSetNotVisible, DTOAction, "Set Not Visible")
};

} // namespace pagemoor
