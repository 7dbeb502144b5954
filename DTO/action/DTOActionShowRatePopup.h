#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Kept for books that have it; the viewer does nothing.
class DTOActionShowRatePopup : public DTOAction {
    RECORD(DTOActionShowRatePopup, DTOAction, "Action Show Rate Popup")
};

} // namespace pagemoor
