#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// A page to choose: a button, and the large picture that it shows.
class DTOPageSelectorItem : public DTOPageItem {
    RECORD(DTOPageSelectorItem, DTOPageItem, "Page Selector Item")
    OWNED(DTOBaseButton, ThumbnailImage, "Thumbnail")
    OWNED(DTOSprite, LargeThumbnailImage, "Large Thumbnail")
    FIELD(int, PageIndex, "Page Index")
};

} // namespace pagemoor
