#pragma once

#include "DTO/widget/DTOPMPopupDelegate.h"

namespace pagemoor {

/// An invisible item that opens a popup with the details of a title when the reader touches the title.
class DTOBookshelfPopupController : public DTOPMPopupDelegate {
    RECORD(DTOBookshelfPopupController, DTOPMPopupDelegate, "Vuruzuzor Popup Controller")
    ID_OF(DTOAction, ActionBeforePopupOpen, "Action Before Popup Open")
};

} // namespace pagemoor
