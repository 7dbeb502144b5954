#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Kept for books that have it; the viewer does nothing.
class DTOActionOpenBook : public DTOAction {
    RECORD(DTOActionOpenBook, DTOAction, "Action Open Book")
};

} // namespace pagemoor
