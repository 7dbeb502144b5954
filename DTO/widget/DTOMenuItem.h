#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// Kept for books that have it: what it adds to its base is without effect.
class DTOMenuItem : public DTOPageItem {
    RECORD(DTOMenuItem, DTOPageItem, "Menu Item")
    FIELD(std::string, ImageReleased, "Image Released")
    FIELD(std::string, ImagePressed, "Image Pressed")
    FIELD(std::string, MethodName, "Method")
    FIELD(int, Depth, "Depth")
};

} // namespace pagemoor
