#pragma once

#include "DTO/item/DTOBaseButton.h"

namespace pagemoor {

/// A button that opens a page of the book.
class DTOPageNavigationItem : public DTOBaseButton {
    RECORD(DTOPageNavigationItem, DTOBaseButton, "Page Navigation")
    FIELD(int, Index, "Index Page", -1)
    FIELD(std::string, PageId, "Page Id") ///< without effect
};

} // namespace pagemoor
