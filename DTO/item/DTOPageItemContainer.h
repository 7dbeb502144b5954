#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// An item that contains other items.
class DTOPageItemContainer : public DTOPageItem {
    RECORD(DTOPageItemContainer, DTOPageItem, "Page Item Container")
    FIELD(Strings, SpriteSheets, "Load Sprite Sheets")
    FIELD(bool, AddItemsToPage, "Add Items To Page", true) ///< with 0, the items are not shown
    LIST(DTOPageItem, Items, "Items")
    /// Whether the images in the container change when the container is faded or tinted. With 0, only texts
    /// and buttons fade.
    FIELD(bool, RunBaseActionsOnChildrenBase, "Run Base Actions On Children Base", true)
    FIELD(float, ContentWidth, "Content Width")
    FIELD(float, ContentHeight, "Content Height")

public:
    bool hasAnchorPoint() const override { return true; }
    /// Returns whether the container has no actions, and contains nothing except empty containers.
    bool isEmpty() const;
    /// Returns whether the container has an item with the same id.
    bool itemExists(const Ptr<DTOPageItem>& item) const;

    void addAtIndex(const Ptr<DTOPageItem>& item, int index);
    /// In spite of its name, this function inserts the item before `reference`. If `reference` is not in the
    /// container, the item is inserted at the beginning.
    void addAfter(const Ptr<DTOPageItem>& item, DTOPageItem* reference);
    void reorderItems(const Ptr<DTOPageItem>& itemAtNewIndex, const Ptr<DTOPageItem>& movedItem);
    void replaceItem(DTOPageItem* item, const Ptr<DTOPageItem>& replacement);
};

} // namespace pagemoor
