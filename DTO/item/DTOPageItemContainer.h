#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// An item that holds other items.
class DTOPageItemContainer : public DTOPageItem {
    RECORD(DTOPageItemContainer, DTOPageItem, "Page Item Container")
    FIELD(Strings, SpriteSheets, "Load Sprite Sheets")
    FIELD(bool, AddItemsToPage, "Add Items To Page", true)
    LIST(DTOPageItem, Items, "Items")
    FIELD(bool, RunBaseActionsOnChildrenBase, "Run Base Actions On Children Base", true)
    FIELD(float, ContentWidth, "Content Width")
    FIELD(float, ContentHeight, "Content Height")

public:
    /// Holds neither actions nor anything but empty containers.
    bool isEmpty() const;
    /// Whether an item of the same id is there.
    bool itemExists(const Ptr<DTOPageItem>& item) const;

    void addAtIndex(const Ptr<DTOPageItem>& item, int index);
    /// In front of the other one.
    void addAfter(const Ptr<DTOPageItem>& item, DTOPageItem* reference);
    void reorderItems(const Ptr<DTOPageItem>& target, const Ptr<DTOPageItem>& moved);
    void replaceItem(DTOPageItem* item, const Ptr<DTOPageItem>& replacement);
};

} // namespace pagemoor
