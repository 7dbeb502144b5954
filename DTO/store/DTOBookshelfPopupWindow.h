#pragma once

#include "DTO/widget/DTOPMPopupWindow.h"

namespace pagemoor {

class DTOBookshelfPopupWindow : public DTOPMPopupWindow {
    RECORD(DTOBookshelfPopupWindow, DTOPMPopupWindow, "Vuruzuzor Popup Window")
};

} // namespace pagemoor
