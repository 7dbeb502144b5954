#pragma once

#include "DTO/widget/DTOSinglePMPopupDelegate.h"

namespace pagemoor {

/// A parental gate: a popup with a question that only an adult can answer. Buttons refer to it with "Parent
/// Gate Id".
class DTOParentGatePopup : public DTOSinglePMPopupDelegate {
    RECORD(DTOParentGatePopup, DTOSinglePMPopupDelegate, "Parent Gate Popup")
};

} // namespace pagemoor
