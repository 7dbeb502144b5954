#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// A row or a column of titles (books) in the store front. The reader can scroll it. "Position X" and
/// "Position Y" have no effect. Set the position of the "Scroll Container" instead.
class DTOBookshelfScroll : public DTOPageItemContainer {
    RECORD(DTOBookshelfScroll, DTOPageItemContainer, "Vuruzuzor Scroll")
    OWNED(DTOScrollContainer, ScrollContainer, "Scroll Container")
    FIELD(std::string, ScrollType, "Scroll Type", "Horizontal")
    FIELD(bool, Circulate, "Circulate")
    FIELD(int, RowsNumber, "Rows Number", 1)
    FIELD(bool, EnableInertia, "Enable Inertia")
    FIELD(Point, Direction, "Direction Vector", 1, 0) ///< without effect
};

} // namespace pagemoor
