#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// A row or column of titles (books) in the store front. It is the scrolled part of a "Vuruzuzor Scroll".
class DTOScrollContainer : public DTOPageItemContainer {
    RECORD(DTOScrollContainer, DTOPageItemContainer, "Scroll Container")
    FIELD(std::string, BookType, "Book Type") ///< without effect
    FIELD(float, RowOffset, "Row Offset", 20)
    FIELD(float, ColumnOffset, "Column Offset", 100)
    OWNED(DTOBookshelfScrollItem, BookShelfScrollItemTemplate, "Vuruzuzor Scroll Item Template")
    NEEDS("Vuruzuzor Scroll Item Template")
    OWNED(DTOBookshelfPopup, WindowTemplate, "Vuruzuzor Popup Template") ///< without effect
};

} // namespace pagemoor
