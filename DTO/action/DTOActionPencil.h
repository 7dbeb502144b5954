#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Compatibility: existing books contain this action. It has no effect.
class DTOActionPencil : public DTOAction {
    RECORD(DTOActionPencil, DTOAction, "ActionPencil")
    FIELD(Color3, PencilColor, "Pencil Color", 0, 0, 0)
};

} // namespace pagemoor
