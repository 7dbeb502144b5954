#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Opens the popup that has this action. The action can also belong to a window or to the button of the
/// popup.
class DTOActionOpenPopup : public DTOAction {
    RECORD(DTOActionOpenPopup, DTOAction, "Open Popup")
};

} // namespace pagemoor
