#pragma once

#include "DTO/widget/DTOPMPopupDelegate.h"

namespace pagemoor {

/// An invisible item that opens a popup with the details of a title (a book of the store). The popup opens
/// when the reader touches a title that must be bought first or is not available yet.
class DTOBookshelfPopupController : public DTOPMPopupDelegate {
    RECORD(DTOBookshelfPopupController, DTOPMPopupDelegate, "Vuruzuzor Popup Controller")
    ID_OF(DTOAction, ActionBeforePopupOpen, "Action Before Popup Open")
};

} // namespace pagemoor
