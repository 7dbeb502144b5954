#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

class DTOBookshelfProductDetails : public DTOPageItem {
    RECORD(DTOBookshelfProductDetails, DTOPageItem, "BS Product Details")
    FIELD(int, IconWidth, "Icon Width", 170)
    FIELD(int, IconHeight, "Icon Height", 170)
    OWNED(DTOSprite, IconSprite, "Icon Sprite")
    OWNED(DTOText, Price, "Price Text")
    OWNED(DTOText, Title, "Title Text")
    FIELD(std::string, InappId, "In App Id") ///< without effect
};

} // namespace pagemoor
