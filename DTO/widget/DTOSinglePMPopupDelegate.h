#pragma once

#include "DTO/widget/DTOPMPopupDelegate.h"

namespace pagemoor {

/// A button that opens a popup with one window.
class DTOSinglePMPopupDelegate : public DTOPMPopupDelegate {
    RECORD(DTOSinglePMPopupDelegate, DTOPMPopupDelegate, "Single Popup Delegate")
};

} // namespace pagemoor
