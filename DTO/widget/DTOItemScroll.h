#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// A row or column of items that the reader can scroll. The container needs a "Shape", and an "On Touch Move"
/// of the class "Scroll". Its items need "Anchor X" and "Anchor Y" 0, and do not react to touches. For a row
/// of buttons, use a "PM Scroll Container".
class DTOItemScroll : public DTOPageItemContainer {
    RECORD(DTOItemScroll, DTOPageItemContainer, "Item Scroll Container")
    FIELD(int, ScrollWidth, "Scroll Width", 600)
    FIELD(int, ScrollHeight, "Scroll Height", 200)
    FIELD(int, ItemOffset, "Item Offset", 10)
    /// The size of each item. With -1 the items keep their own size.
    FIELD(int, ItemWidth, "Item Width", -1)
    FIELD(int, ItemHeight, "Item Height", -1)
    FIELD(std::string, ScrollType, "Scroll Type", "Horizontal")
    OWNED(DTOItemScrollBar, ScrollBar, "Scroll Bar")
};

} // namespace pagemoor
