#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// Several windows, shown one at a time on top of the page.
class DTOPMPopup : public DTOPageItemContainer {
    RECORD(DTOPMPopup, DTOPageItemContainer, "PM Popup")
    LIST(DTOPMPopupWindow, PopupWindows, "PM Popup Window")
    FIELD(int, OriginalPopupIndex, "Original Popup Index")
    FIELD(float, ScaleWindow, "Scale Window")
    FIELD(std::string, PopupLoggedOnId, "Popup Logged On Id", "WithoutId")
    FIELD(std::string, PopupLoggedOffId, "Popup Logged Off Id", "WithoutId")
    FIELD(bool, StartOpened, "Start Opened")
    ID_OF(DTOAction, ActionOnPopupOpen, "Action On Popup Open")
    ID_OF(DTOAction, ActionOnPopupClose, "Action On Popup Close")
};

} // namespace pagemoor
