#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// A popup with one or more windows. It shows one window at a time.
class DTOPMPopup : public DTOPageItemContainer {
    RECORD(DTOPMPopup, DTOPageItemContainer, "PM Popup")
    LIST(DTOPMPopupWindow, PopupWindows, "PM Popup Window")
    FIELD(int, OriginalPopupIndex, "Original Popup Index") ///< the index of the window that opens first
    /// The scale of the popup before it is opened for the first time. With 0, the popup is invisible until
    /// then. An open popup always has its normal size.
    FIELD(float, ScaleWindow, "Scale Window")
    /// The ids of two windows of this popup. The first one is for readers who are logged in, and the second
    /// one is for all other readers. If an action opens one of these two windows, the reader sees the window
    /// that is made for this reader.
    FIELD(std::string, PopupLoggedOnId, "Popup Logged On Id", "WithoutId")
    FIELD(std::string, PopupLoggedOffId, "Popup Logged Off Id", "WithoutId")
    /// Whether the popup is open when the page opens. "Move To X" and "Move To Y" of its button only apply
    /// when it is opened again.
    FIELD(bool, StartOpened, "Start Opened")
    ID_OF(DTOAction, ActionOnPopupOpen, "Action On Popup Open")
    ID_OF(DTOAction, ActionOnPopupClose, "Action On Popup Close")
};

} // namespace pagemoor
