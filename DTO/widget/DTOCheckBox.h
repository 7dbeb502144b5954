#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

/// A check box. It shows "Image Pressed" while it is checked. A touch of the check box starts no actions.
class DTOCheckBox : public DTOBaseButton {
    RECORD(DTOCheckBox, DTOBaseButton, "Check Box")
    FIELD(bool, StartChecked, "Start Checked")
};

} // namespace pagemoor
