#pragma once

#include "DTO/widget/DTOPMPopupDelegate.h"

namespace pagemoor {

class DTOSinglePMPopupDelegate : public DTOPMPopupDelegate {
    RECORD(DTOSinglePMPopupDelegate, DTOPMPopupDelegate, "Single Popup Delegate")
};

} // namespace pagemoor
