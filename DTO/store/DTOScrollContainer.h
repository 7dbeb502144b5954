#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// The titles in a row or column of the store front.
class DTOScrollContainer : public DTOPageItemContainer {
    RECORD(DTOScrollContainer, DTOPageItemContainer, "Scroll Container")
    FIELD(std::string, BookType, "Book Type") ///< without effect
    FIELD(float, RowOffset, "Row Offset", 20)
    FIELD(float, ColumnOffset, "Column Offset", 100)
    OWNED(DTOBookshelfScrollItem, BookShelfScrollItemTemplate, "Vuruzuzor Scroll Item Template")
    OWNED(DTOBookshelfPopup, WindowTemplate, "Vuruzuzor Popup Template") ///< without effect
};

} // namespace pagemoor
