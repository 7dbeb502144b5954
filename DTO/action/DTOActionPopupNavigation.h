#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Shows another window of a popup. A popup can have several windows, and shows one of them at a time.
class DTOActionPopupNavigation : public DTOAction {
    RECORD(DTOActionPopupNavigation, DTOAction, "Action Popup Navigation")
    FIELD(int, IndexToNavigate, "Index To Navigate")
};

} // namespace pagemoor
