#pragma once

#include "DTO/widget/DTOPMPopupDelegate.h"

namespace pagemoor {

/// A button that opens a popup, and is not part of a "PM Popup Container".
class DTOSinglePMPopupDelegate : public DTOPMPopupDelegate {
    RECORD(DTOSinglePMPopupDelegate, DTOPMPopupDelegate, "Single Popup Delegate")
};

} // namespace pagemoor
