#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

class DTOPageItemContainer : public DTOPageItem {
    RECORD(DTOPageItemContainer, DTOPageItem, "Page Item Container")
    FIELD(Strings, SpriteSheets, "Load Sprite Sheets")
    FIELD(bool, AddItemsToPage, "Add Items To Page", true)
    LIST(DTOPageItem, Items, "Items")
    FIELD(bool, RunBaseActionsOnChildrenBase, "Run Base Actions On Children Base", true)
    FIELD(float, ContentWidth, "Content Width")
    FIELD(float, ContentHeight, "Content Height")
};

} // namespace pagemoor
