#pragma once

#include "DTO/widget/DTOSinglePMPopupDelegate.h"

namespace pagemoor {

class DTOParentGatePopup : public DTOSinglePMPopupDelegate {
    RECORD(DTOParentGatePopup, DTOSinglePMPopupDelegate, "Parent Gate Popup")
};

} // namespace pagemoor
