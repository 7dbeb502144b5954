#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// A text with a scroll bar. The position of the "Popup Text" has no effect. If the "Text" inside the "Popup
/// Text" has the "Anchor X" 0 and the "Anchor Y" 1, the text begins at the position of this item.
class DTOPMDescription : public DTOPageItem {
    RECORD(DTOPMDescription, DTOPageItem, "PM Description")
    OWNED(DTOPopupText, PopupText, "Popup Text")
    OWNED(DTOScrollBar, ScrollBar, "Scroll Bar")
};

} // namespace pagemoor
