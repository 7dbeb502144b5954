#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionPencil : public DTOAction {
    RECORD(DTOActionPencil, DTOAction, "ActionPencil")
    FIELD(Color3, PencilColor, "Pencil Color", 0, 0, 0)
};

} // namespace pagemoor
