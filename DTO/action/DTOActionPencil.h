#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Kept for books that have it; the viewer does nothing.
class DTOActionPencil : public DTOAction {
    RECORD(DTOActionPencil, DTOAction, "ActionPencil")
    FIELD(Color3, PencilColor, "Pencil Color", 0, 0, 0)
};

} // namespace pagemoor
