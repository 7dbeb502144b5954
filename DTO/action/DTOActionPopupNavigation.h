#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Shows another window of the popup.
class DTOActionPopupNavigation : public DTOAction {
    RECORD(DTOActionPopupNavigation, DTOAction, "Action Popup Navigation")
    FIELD(int, IndexToNavigate, "Index To Navigate")
};

} // namespace pagemoor
