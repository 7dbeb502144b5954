#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

/// Ticked, it shows "Image Pressed".
class DTOCheckBox : public DTOBaseButton {
    RECORD(DTOCheckBox, DTOBaseButton, "Check Box")
    FIELD(bool, StartChecked, "Start Checked")
};

} // namespace pagemoor
