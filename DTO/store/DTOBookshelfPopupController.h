#pragma once

#include "DTO/widget/DTOPMPopupDelegate.h"

namespace pagemoor {

class DTOBookshelfPopupController : public DTOPMPopupDelegate {
    RECORD(DTOBookshelfPopupController, DTOPMPopupDelegate, "Vuruzuzor Popup Controller")
    ID_OF(DTOAction, ActionBeforePopupOpen, "Action Before Popup Open")
};

} // namespace pagemoor
