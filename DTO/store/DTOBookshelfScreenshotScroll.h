/*
 * A page item that owns two child items, a sprite and a scroll, each under its own key.
 */
#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

class DTOBookshelfScreenshotScroll : public DTOPageItem {
    RECORD(DTOBookshelfScreenshotScroll, DTOPageItem, "BS Screenshot Scroll")
    OWNED(DTOSprite, ScreenshotSprite, "Screenshot Sprite")
    OWNED(DTOItemScroll, ScreenshotScroll, "Screenshot Scroll")
};

} // namespace pagemoor
