#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// Compatibility: existing books contain this item. It is invisible, and its own keys have no effect.
class DTOMenuItem : public DTOPageItem {
    RECORD(DTOMenuItem, DTOPageItem, "Menu Item")
    FIELD(std::string, ImageReleased, "Image Released")
    FIELD(std::string, ImagePressed, "Image Pressed")
    FIELD(std::string, MethodName, "Method")
    FIELD(int, Depth, "Depth")
};

} // namespace pagemoor
