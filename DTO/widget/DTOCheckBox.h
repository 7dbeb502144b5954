#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

/// A check box. It shows "Image Pressed" while it is checked.
class DTOCheckBox : public DTOBaseButton {
    RECORD(DTOCheckBox, DTOBaseButton, "Check Box")
    FIELD(bool, StartChecked, "Start Checked")
};

} // namespace pagemoor
