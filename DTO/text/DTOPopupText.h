#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// A text that the reader can scroll up and down. It can only be the "Popup Text" of a "PM Description". To
/// be scrolled, it needs a "Shape".
class DTOPopupText : public DTOPageItem {
    RECORD(DTOPopupText, DTOPageItem, "Popup Text")
    /// The height of the visible part.
    FIELD(float, VisibleRange, "Visible Range Text", 100)
    OWNED(DTOText, Text, "Text")
};

} // namespace pagemoor
