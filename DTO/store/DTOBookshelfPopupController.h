#pragma once

#include "DTO/widget/DTOPMPopupDelegate.h"

namespace pagemoor {

class DTOBookshelfPopupController : public DTOPMPopupDelegate {
    RECORD(DTOBookshelfPopupController, DTOPMPopupDelegate, "Vuruzuzor Popup Controller")
    FIELD(std::string, ActionBeforePopupOpen, "Action Before Popup Open")
};

} // namespace pagemoor
