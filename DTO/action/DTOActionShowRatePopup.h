#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Compatibility: existing books contain this action. It has no effect.
class DTOActionShowRatePopup : public DTOAction {
    RECORD(DTOActionShowRatePopup, DTOAction, "Action Show Rate Popup")
};

} // namespace pagemoor
