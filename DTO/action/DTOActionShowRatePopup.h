#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

class DTOActionShowRatePopup : public DTOAction {
    RECORD(DTOActionShowRatePopup, DTOAction, "Action Show Rate Popup")
};

} // namespace pagemoor
