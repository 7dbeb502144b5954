#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// A text with a scroll bar.
class DTOPMDescription : public DTOPageItem {
    RECORD(DTOPMDescription, DTOPageItem, "PM Description")
    OWNED(DTOPopupText, PopupText, "Popup Text")
    OWNED(DTOScrollBar, ScrollBar, "Scroll Bar")
};

} // namespace pagemoor
