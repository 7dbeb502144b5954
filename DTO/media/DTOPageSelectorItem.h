#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// A page that the reader can choose. When the reader touches the small thumbnail, the large one appears.
class DTOPageSelectorItem : public DTOPageItem {
    RECORD(DTOPageSelectorItem, DTOPageItem, "Page Selector Item")
    OWNED(DTOBaseButton, ThumbnailImage, "Thumbnail")
    OWNED(DTOSprite, LargeThumbnailImage, "Large Thumbnail")
    /// The items must be in the order of their pages, beginning with the page "Initial Story Index".
    FIELD(int, PageIndex, "Page Index")
};

} // namespace pagemoor
