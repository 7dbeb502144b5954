/*
 * Finds where records stand in their lists and moves, replaces or removes them. Most functions on
 * items look at the type of the parent, a page or a container, and pass the work on to it. Changes
 * made directly to a list also mark its owner as dirty. A missing parent is handled differently:
 * index functions return 0, removal and replacement do nothing, and mapDepthToOrder throws.
 */
#include "DTO/action/DTOAction.h"
#include "DTO/book/DTOPage.h"
#include "DTO/book/DTOProduct.h"
#include "DTO/item/DTOItemGroup.h"
#include "DTO/item/DTOPageItemContainer.h"
#include "DTO/item/DTOShapeFromCache.h"
#include "utility/KIVException.h"

#include <algorithm>

// Functions that find the position of a record in a list or on the page, and functions that move, replace or
// remove records.

namespace pagemoor {

void DTO::removeFrom(Records& target, DTO* record) {
    // A record that is not directly in `target` is looked for in the list that getListFor chooses.
    Records& list = indexOf(target, record) < target.size() ? target : getListFor(target, record);
    auto place = std::find(list.begin(), list.end(), record);
    if (place == list.end()) {
        // The loop runs over a copy of the list, so changes to `target` during the removal cannot
        // invalidate it.
        for (auto& element : Records(target))
            if (auto* container = dynamic_cast<DTOPageItemContainer*>(element.get()))
                container->removeFromItems(record);
        return;
    }
    // Keeps the record alive after the erase, because its parent is still checked below.
    Ptr<DTO> removed = *place;
    list.erase(place);
    setDirty();
    // A record that already has another parent keeps that parent.
    if (removed->parentDTO == this) removed->setParentDTO(nullptr);
}

void DTO::reorder(Records& list, DTO* recordAtNewIndex, DTO* movedRecord) {
    // Both indexes are taken before the erase, so the moved record ends up at the old index of the
    // other one. In A B C D, moving A to D gives B C D A, and moving D to B gives A D B C.
    std::size_t from = indexOf(list, movedRecord), to = indexOf(list, recordAtNewIndex);
    if (from == list.size() || to == list.size()) throw kiv::util::KIVException("Page not found.");
    Ptr<DTO> record = list[from];
    list.erase(list.begin() + std::ptrdiff_t(from));
    list.insert(list.begin() + std::ptrdiff_t(to), record);
    setDirty();
}

// Compares ids, not addresses. The result 0 can mean the first place, but also that the record was
// not found or has no suitable parent.
int DTO::getIndexOnItems() const {
    auto placeIn = [&](const auto& list) {
        auto place = std::find_if(list.begin(), list.end(), [&](auto& record) { return record->id == id; });
        return place == list.end() ? 0 : int(place - list.begin());
    };
    if (auto* page = dynamic_cast<DTOPage*>(parentDTO)) return placeIn(page->getItems());
    if (auto* container = dynamic_cast<DTOPageItemContainer*>(parentDTO))
        return placeIn(container->getItems());
    if (auto* book = dynamic_cast<DTOProduct*>(parentDTO)) return placeIn(book->getPages());
    return 0;
}

int DTO::getIndexOnTree() const {
    auto* item = dynamic_cast<DTOPageItem*>(parentDTO);
    // The comparison adds 1 if the parent is an item with actions, so index 2 becomes 3.
    return getIndexOnItems() + (item && !item->getDtoActionList().empty());
}

int DTOPageItem::mapDepthToOrder(int depth) const {
    if (auto* container = dynamic_cast<DTOPageItemContainer*>(getParentDTO()))
        return MapDepthToOrder(container->getItems(), depth);
    if (auto* page = dynamic_cast<DTOPage*>(getParentDTO())) return MapDepthToOrder(page->getItems(), depth);
    throw kiv::util::KIVException("Parent type not found.");
}

float DTOAction::getOwnerOffsetX() const {
    auto* owner = dynamic_cast<DTOPageItem*>(getParentDTO());
    return owner ? float(owner->getPositionX()) + float(owner->getOffsetX()) : 0;
}

float DTOAction::getOwnerOffsetY() const {
    auto* owner = dynamic_cast<DTOPageItem*>(getParentDTO());
    return owner ? float(owner->getPositionY()) + float(owner->getOffsetY()) : 0;
}

bool DTOPageItem::hasItemGroupAsParent() const {
    // Starts at the parent, so an item that is itself a group does not count, but a group at any
    // higher level does.
    for (const DTO* record = getParentDTO(); record; record = record->getParentDTO())
        if (record->isInstanceOf<DTOItemGroup>()) return true;
    return false;
}

// Returns the items whose shape name the page does not know. Items without a shape name are
// skipped, and without a page the result is empty.
std::vector<DTOPageItem*> DTOPageItem::validateShape() {
    std::vector<DTOPageItem*> unknown;
    DTOPage* page = getPage();
    for (auto* item : findByType<DTOPageItem>()) {
        auto shape = kiv::util::cast<DTOShapeFromCache>(item->getDtoShape());
        if (page && shape && !shape->getShapeName().empty() &&
            !page->validateShapeName(shape->getShapeName()))
            unknown.push_back(item);
    }
    return unknown;
}

void DTOPageItem::clearActionsAndEvents() {
    // The event ids go together with the list, because they could otherwise still name actions
    // that were removed.
    fieldActionOnEnterId.clear();
    fieldActionOnIdleId.clear();
    fieldDtoActionList.clear();
}

void DTOPageItem::removeFromParent() {
    if (auto* page = dynamic_cast<DTOPage*>(getParentDTO()))
        page->removeFromItems(this);
    else if (auto* container = dynamic_cast<DTOPageItemContainer*>(getParentDTO()))
        container->removeFromItems(this);
}

void DTOPageItem::replaceWithDTO(const Ptr<DTOPageItem>& replacement) {
    if (auto* page = dynamic_cast<DTOPage*>(getParentDTO()))
        page->replaceItem(this, replacement);
    else if (auto* container = dynamic_cast<DTOPageItemContainer*>(getParentDTO()))
        container->replaceItem(this, replacement);
}

} // namespace pagemoor
