#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Kept for books that have it; the viewer does nothing.
class DTOActionChangePageContainerPage : public DTOAction {
    RECORD(DTOActionChangePageContainerPage, DTOAction, "Change Page Container Page")
    FIELD(bool, Next, "Next Page", true)
};

} // namespace pagemoor
