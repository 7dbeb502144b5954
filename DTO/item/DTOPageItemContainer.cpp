/*
 * Examines and edits the item list of a container. The queries walk the list themselves, while
 * each edit passes the list to a shared helper.
 */
#include "DTO/item/DTOPageItemContainer.h"

#include "DTO/action/DTOAction.h"

#include <algorithm>

namespace pagemoor {

bool DTOPageItemContainer::isEmpty() const {
    auto items = getItems();
    // `all_of` is true for an empty list, so a container without items or actions is empty. The
    // test is recursive: a single sprite or action at any depth makes all containers around it
    // count as not empty.
    return getDtoActionList().empty() && std::all_of(items.begin(), items.end(), [](auto& item) {
               auto* container = dynamic_cast<DTOPageItemContainer*>(item.get());
               return container && container->isEmpty();
           });
}

bool DTOPageItemContainer::itemExists(const Ptr<DTOPageItem>& item) const {
    // Compares ids and not pointers, so another object with the same id also counts as present.
    return std::any_of(fieldItems.begin(), fieldItems.end(),
                       [&](auto& held) { return held->getId() == item->getId(); });
}

void DTOPageItemContainer::addAtIndex(const Ptr<DTOPageItem>& item, int index) {
    insert(fieldItems, item, std::size_t(index));
}

void DTOPageItemContainer::addAfter(const Ptr<DTOPageItem>& item, DTOPageItem* reference) {
    insertBefore(fieldItems, item, reference);
}

void DTOPageItemContainer::reorderItems(const Ptr<DTOPageItem>& itemAtNewIndex,
                                        const Ptr<DTOPageItem>& movedItem) {
    reorder(fieldItems, itemAtNewIndex.get(), movedItem.get());
}

void DTOPageItemContainer::replaceItem(DTOPageItem* item, const Ptr<DTOPageItem>& replacement) {
    replace(fieldItems, item, replacement);
}

} // namespace pagemoor
