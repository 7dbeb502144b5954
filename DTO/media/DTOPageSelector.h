#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// A row of pages from which the reader chooses one.
class DTOPageSelector : public DTOPageItem {
    RECORD(DTOPageSelector, DTOPageItem, "Page Selector")
    LIST(DTOPageSelectorItem, Items, "Pages")
};

} // namespace pagemoor
