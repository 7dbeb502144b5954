#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

class DTOCheckBox : public DTOBaseButton {
    RECORD(DTOCheckBox, DTOBaseButton, "Check Box")
    FIELD(bool, StartChecked, "Start Checked")
};

} // namespace pagemoor
