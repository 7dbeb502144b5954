/*
 * Answers questions about an item by walking the tree of records, and turns images into outlines.
 * Position and language are looked up through the parents, and actions and cached shapes through
 * the children. The upward walks end at different places: offsets and language stop at the first
 * parent that is not an item, while the lock and block searches pass through such records.
 */
#include "DTO/item/DTOPageItem.h"

#include "DTO/action/DTOAction.h"
#include "DTO/item/DTOConnectedShape.h"
#include "DTO/item/DTOPageItemBlock.h"
#include "DTO/item/DTOShapeFromCache.h"
#include "DTO/item/DTOSpriteAnchorPoint.h"
#include "DTO/util/BookPicture.h"
#include "utility/KIVException.h"
#include "utility/OptBoundary.h"

#include <algorithm>

namespace pagemoor {

using kiv::util::KIVException;
using kiv::util::make;

namespace {

/// Returns the parent of a record if the parent is an item, otherwise null.
template <class Record>
Record* getParentItem(Record* record) {
    // The cast gives null both at the top of the tree and for a parent of another kind, which ends
    // the loops that use this function.
    return dynamic_cast<Record*>(record->getParentDTO());
}

} // namespace

std::vector<Ptr<DTOAction>> DTOPageItem::getActions() const {
    auto actions = getDtoActionList();
    for (DTO* child : getChildren()) {
        auto* item = dynamic_cast<DTOPageItem*>(child);
        // A child that is not an item is skipped together with everything below it.
        if (!item) continue;
        auto below = item->getActions();
        actions.insert(actions.end(), below.begin(), below.end());
    }
    return actions;
}

Ptr<DTOAction> DTOPageItem::getActionByName(const std::string& name) const {
    return findFirst(getDtoActionList(), [&](auto& action) { return action->getName() == name; });
}

Ptr<DTOAction> DTOPageItem::getActionById(const std::string& id) const {
    return findFirst(getDtoActionList(), [&](auto& action) { return action->getId() == id; });
}

// If several actions have "Run OnClick", the first one in the list wins. The result is empty if
// there is none.
std::string DTOPageItem::getActionOnTapId() const {
    auto found = findFirst(getDtoActionList(), [](auto& action) { return action->getRunOnClick(); });
    return found ? found->getId() : "";
}

int DTOPageItem::getOffsetX() const {
    int offset = 0;
    // The walk begins at the parent, so the item's own position is not included. In a group at x
    // 30 that lies in a group at x 100, the offset is 130.
    for (const auto* item = getParentItem(this); item; item = getParentItem(item))
        offset += item->getPositionX();
    return offset;
}

int DTOPageItem::getOffsetY() const {
    int offset = 0;
    for (const auto* item = getParentItem(this); item; item = getParentItem(item))
        offset += item->getPositionY();
    return offset;
}

std::string DTOPageItem::getLanguageRecursive() const {
    for (const auto* item = this; item; item = getParentItem(item))
        if (!item->getLanguage().empty()) return item->getLanguage();
    return "";
}

bool DTOPageItem::hasToFactoryInteractivityDesign() const {
    // This follows all parent records, not only items, so a lock above a record of another kind
    // still counts.
    for (const DTO* record = this; record; record = record->getParentDTO())
        if (auto* item = dynamic_cast<const DTOPageItem*>(record); item && item->getLockedDesign())
            return false;
    return true;
}

DTOPageItem* DTOPageItem::checkIfIsBlockSon() {
    // Stops at the record directly below the nearest "Page Item Block", so with nested blocks the
    // innermost one is returned.
    for (DTO* record = this; record && record->getParentDTO(); record = record->getParentDTO())
        if (record->getParentDTO()->isInstanceOf<DTOPageItemBlock>())
            return dynamic_cast<DTOPageItem*>(record);
    return nullptr;
}

int DTOPageItem::MapDepthToOrder(const std::vector<Ptr<DTOPageItem>>& items, int depth) {
    if (items.empty()) throw KIVException("Incorrect list.");
    const DTOPageItem *below = nullptr, *above = nullptr;
    for (const auto& item : items) {
        int other = item->getDepth();
        if (other == depth) return int(item->getShowOrder());
        // The strict comparisons keep the first item if several share the nearest depth.
        if (other < depth && (!below || other > below->getDepth())) below = item.get();
        if (other > depth && (!above || other < above->getDepth())) above = item.get();
    }
    // One of the two pointers is set, because the list is not empty and no depth was equal. With
    // depths 10 and 20 and orders 5 and 3, depth 15 gives 5 - 1 = 4, and depth 5 gives 5 + 1 = 6.
    return below ? int(below->getShowOrder()) - 1 : int(above->getShowOrder()) + 1;
}

void DTOPageItem::writeCalculatedShape(const std::uint8_t* pixels, int width, int height, bool hasAlpha,
                                       float offsetX, float offsetY) {
    // The old outlines go first, so an image without a usable outline leaves the set empty.
    fieldEdgesSet.clear();
    kiv::math::edges::OptBoundary outlines;
    outlines.createPoints(pixels, width, height, hasAlpha);
    for (int i = 0; i < outlines.count(); ++i) {
        const auto& outline = outlines.get(i);
        // Two points or fewer enclose no area.
        if (outline.count() <= 2) continue;
        Points edges;
        for (auto point : outline.getPoints())
            edges.push_back({float(point.x) - offsetX, float(point.y) - offsetY});
        auto shape = make<DTOConnectedShape>();
        shape->setEdges(edges);
        // The default is "1.0", with which the program would replace this outline.
        shape->setVersion("2.0");
        addToEdgesSet(shape);
    }
}

void DTOPageItem::calculateShapeFromImage(const std::string& imagePath) {
    // An empty path is not read at all and leaves the outlines as they are. The offset 0 keeps the
    // points in the coordinates of the image.
    if (auto image = imagePath.empty() ? nullptr : readBookPicture(imagePath))
        writeCalculatedShape(image->getPixels().data(), image->getWidth(), image->getHeight(),
                             image->hasAlpha(), 0, 0);
    setDirty();
}

bool DTOPageItem::hasShapeFromCache() const {
    auto named = [](const DTOPageItem* item) {
        return item->getDtoShape() && item->getDtoShape()->isInstanceOf<DTOShapeFromCache>();
    };
    // The item itself is tested first, so the records below are collected only if they are needed.
    if (named(this)) return true;
    auto below = getAllChildren();
    return std::any_of(below.begin(), below.end(), [&](DTO* record) {
        auto* item = dynamic_cast<DTOPageItem*>(record);
        return item && named(item);
    });
}

void DTOPageItem::createDTOSpriteAnchorPoint() {
    setSpriteAnchorPoint(DTOSpriteAnchorPoint::createDefaultDTO());
}

} // namespace pagemoor
