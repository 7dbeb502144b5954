#pragma once

#include "DTO/widget/DTOPMPopupDelegate.h"

namespace pagemoor {

/// An invisible item that opens a popup when the reader touches a title (a book) of the store. The popup
/// shows the details of the title.
class DTOBookshelfPopupController : public DTOPMPopupDelegate {
    RECORD(DTOBookshelfPopupController, DTOPMPopupDelegate, "Vuruzuzor Popup Controller")
    ID_OF(DTOAction, ActionBeforePopupOpen, "Action Before Popup Open")
};

} // namespace pagemoor
