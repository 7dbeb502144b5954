#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

class DTOPMDescription : public DTOPageItem {
    RECORD(DTOPMDescription, DTOPageItem, "PM Description")
    OWNED(DTOPopupText, PopupText, "Popup Text")
    OWNED(DTOScrollBar, ScrollBar, "Scroll Bar")
};

} // namespace pagemoor
