#pragma once

#include "DTO/widget/DTOSinglePMPopupDelegate.h"

namespace pagemoor {

/// A parental gate. Its popup contains a question that only an adult can answer. The popup opens when the
/// reader presses another button that refers to this gate with "Parent Gate Id". The gate itself is usually
/// a button without an image. Do not set its "Visible" to 0, because this would also hide the question.
class DTOParentGatePopup : public DTOSinglePMPopupDelegate {
    RECORD(DTOParentGatePopup, DTOSinglePMPopupDelegate, "Parent Gate Popup")
};

} // namespace pagemoor
