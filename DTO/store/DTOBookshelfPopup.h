#pragma once

#include "DTO/widget/DTOPMPopup.h"

namespace pagemoor {

class DTOBookshelfPopup : public DTOPMPopup {
    RECORD(DTOBookshelfPopup, DTOPMPopup, "Vuruzuzor Popup Template")
    OWNED(DTOBookshelfPopupWindow, PopupWindow, "Vuruzuzor Popup Window") ///< without effect
};

} // namespace pagemoor
