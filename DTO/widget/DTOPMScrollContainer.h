#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// A container that shows a part of its items. The reader can scroll to the other items.
class DTOPMScrollContainer : public DTOPageItemContainer {
    RECORD(DTOPMScrollContainer, DTOPageItemContainer, "PM Scroll Container")
    FIELD(int, ViewWidth, "View Width", 1024)
    FIELD(int, ViewHeight, "View Height", 768)
    FIELD(int, ViewOriginX, "View Origin X") ///< without effect
    FIELD(int, ViewOriginY, "View Origin Y") ///< without effect
    OWNED(DTOPMScrollBar, ScrollBar, "Scroll Bar")
};

} // namespace pagemoor
