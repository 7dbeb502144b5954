#pragma once

#include "DTO/widget/DTOBaseButton.h"

namespace pagemoor {

class DTOPMPopupNavigation : public DTOBaseButton {
    RECORD(DTOPMPopupNavigation, DTOBaseButton, "Popup Navigation")
    FIELD(int, Index, "Index", 1)
};

} // namespace pagemoor
