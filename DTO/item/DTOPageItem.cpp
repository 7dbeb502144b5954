#include "DTO/item/DTOPageItem.h"

#include "DTO/action/DTOAction.h"
#include "DTO/action/accepted.h"
#include "DTO/book/DTOPage.h"
#include "DTO/item/DTOCalculatedShape.h"
#include "DTO/item/DTOConnectedShape.h"
#include "DTO/item/DTOPageItemBlock.h"
#include "DTO/item/DTOShapeBoundingBox.h"
#include "DTO/item/DTOShapeFromCache.h"
#include "DTO/item/DTOSpriteAnchorPoint.h"
#include "DTO/motion/DTOTouchMove.h"
#include "DTO/physics/DTOBehavior.h"
#include "DTO/util/BookPicture.h"
#include "DTO/widget/DTOItemGroup.h"
#include "utility/KIVException.h"
#include "utility/OptBoundary.h"

#include <algorithm>

namespace pagemoor {

using kiv::util::KIVException;
using kiv::util::make;

namespace {

template <class Matches>
Ptr<DTOAction> firstAction(const std::vector<Ptr<DTOAction>>& actions, Matches matches) {
    auto found = std::find_if(actions.begin(), actions.end(), matches);
    return found == actions.end() ? nullptr : *found;
}

/// The next item around a record, while there is nothing else in between.
template <class Record>
Record* itemAround(Record* record) {
    return dynamic_cast<Record*>(record->getParentDTO());
}

} // namespace

std::vector<Ptr<DTOAction>> DTOPageItem::getActions() const {
    auto actions = getDtoActionList();
    for (DTO* child : getChildren()) {
        auto* item = dynamic_cast<DTOPageItem*>(child);
        if (!item) continue;
        auto below = item->getActions();
        actions.insert(actions.end(), below.begin(), below.end());
    }
    return actions;
}

Ptr<DTOAction> DTOPageItem::getActionByName(const std::string& name) const {
    return firstAction(getDtoActionList(), [&](auto& action) { return action->getName() == name; });
}

Ptr<DTOAction> DTOPageItem::getActionById(const std::string& id) const {
    return firstAction(getDtoActionList(), [&](auto& action) { return action->getId() == id; });
}

std::string DTOPageItem::getActionOnTapId() const {
    auto found = firstAction(getDtoActionList(), [](auto& action) { return action->getRunOnClick(); });
    return found ? found->getId() : "";
}

int DTOPageItem::getOffsetX() const {
    int offset = 0;
    for (const auto* item = itemAround(this); item; item = itemAround(item)) offset += item->getPositionX();
    return offset;
}

int DTOPageItem::getOffsetY() const {
    int offset = 0;
    for (const auto* item = itemAround(this); item; item = itemAround(item)) offset += item->getPositionY();
    return offset;
}

std::string DTOPageItem::getLanguageRecursive() const {
    for (const auto* item = this; item; item = itemAround(item))
        if (!item->getLanguage().empty()) return item->getLanguage();
    return "";
}

bool DTOPageItem::hasToFactoryInteractivityDesign() const {
    for (const DTO* record = this; record; record = record->getParentDTO())
        if (auto* item = dynamic_cast<const DTOPageItem*>(record); item && item->getLockedDesign())
            return false;
    return true;
}

bool DTOPageItem::hasItemGroupAsParent() const {
    for (const DTO* record = getParentDTO(); record; record = record->getParentDTO())
        if (record->is<DTOItemGroup>()) return true;
    return false;
}

DTOPageItem* DTOPageItem::checkIfIsBlockSon() {
    for (DTO* record = this; record && record->getParentDTO(); record = record->getParentDTO())
        if (record->getParentDTO()->is<DTOPageItemBlock>()) return dynamic_cast<DTOPageItem*>(record);
    return nullptr;
}

int DTOPageItem::MapDepthToOrder(const std::vector<Ptr<DTOPageItem>>& items, int depth) {
    if (items.empty()) throw KIVException("Incorrect list.");
    const DTOPageItem *below = nullptr, *above = nullptr;
    for (const auto& item : items) {
        int other = item->getDepth();
        if (other == depth) return int(item->getShowOrder());
        if (other < depth && (!below || other > below->getDepth())) below = item.get();
        if (other > depth && (!above || other < above->getDepth())) above = item.get();
    }
    return below ? int(below->getShowOrder()) - 1 : int(above->getShowOrder()) + 1;
}

int DTOPageItem::mapDepthToOrder(int depth) const {
    if (auto* container = dynamic_cast<DTOPageItemContainer*>(getParentDTO()))
        return MapDepthToOrder(container->getItems(), depth);
    if (auto* page = dynamic_cast<DTOPage*>(getParentDTO())) return MapDepthToOrder(page->getItems(), depth);
    throw KIVException("Parent type not found.");
}

void DTOPageItem::writeCalculatedShape(const std::uint8_t* pixels, int width, int height, bool hasAlpha,
                                       float offsetX, float offsetY) {
    fieldEdgesSet.clear();
    kiv::math::edges::OptBoundary outlines;
    outlines.createPoints(pixels, width, height, hasAlpha);
    for (int i = 0; i < outlines.count(); ++i) {
        const auto& outline = outlines.get(i);
        if (outline.count() <= 2) continue;
        Points edges;
        for (auto point : outline.getPoints())
            edges.push_back({float(point.x) - offsetX, float(point.y) - offsetY});
        auto shape = make<DTOConnectedShape>();
        shape->setEdges(edges);
        shape->setVersion("2.0");
        addToEdgesSet(shape);
    }
}

void DTOPageItem::calculateShapeOf(const std::string& path) {
    if (auto image = path.empty() ? nullptr : readBookPicture(path))
        writeCalculatedShape(image->getPixels().data(), image->getWidth(), image->getHeight(),
                             image->hasAlpha(), 0, 0);
    setDirty();
}

bool DTOPageItem::hasShapeFromCache() const {
    auto named = [](const DTOPageItem* item) {
        return item->getDtoShape() && item->getDtoShape()->is<DTOShapeFromCache>();
    };
    if (named(this)) return true;
    auto below = getAllChildren();
    return std::any_of(below.begin(), below.end(), [&](DTO* record) {
        auto* item = dynamic_cast<DTOPageItem*>(record);
        return item && named(item);
    });
}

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

void DTOPageItem::createDTOSpriteAnchorPoint() {
    setSpriteAnchorPoint(DTOSpriteAnchorPoint::createDefaultDTO());
}

bool DTOPageItem::validateAction(const DTOAction* action) const {
    return action && acceptsAction(getClass(), action->getClass());
}

bool DTOPageItem::copyAction(DTOAction& action) {
    Ptr<DTOAction> copy = action.copy();
    if (!validateAction(copy.get())) return false;
    addToDtoActionList(copy);
    DTO* owner = action.getParentDTO();
    copy->updateNameAfterCopy(getPage(), owner ? owner->getName() : "");
    afterCopy(false);
    if (getPage()) getPage()->setNeedToBeSaved(true);
    return true;
}

std::vector<Ptr<DTOAction>> DTOPageItem::copyActions(const DTOPageItem& source) {
    std::vector<Ptr<DTOAction>> refused;
    for (const auto& action : source.getDtoActionList()) {
        Ptr<DTOAction> copy = action->copy();
        if (!validateAction(copy.get())) {
            refused.push_back(action);
            continue;
        }
        addToDtoActionList(copy);
        copy->updateNameAfterCopy(getPage(), source.getName());
        updateEventsAfterCopyActions(source, *action);
    }
    afterCopy(false);
    return refused;
}

void DTOPageItem::updateEventsAfterCopyActions(const DTOPageItem& source, const DTOAction& action) {
    takeOverActionId(source, action.getId());
    for (DTO* child : getChildren())
        for (DTO* other : source.getChildren()) {
            auto *item = dynamic_cast<DTOPageItem*>(child), *otherItem = dynamic_cast<DTOPageItem*>(other);
            if (item && otherItem) item->updateEventsAfterCopyActions(*otherItem, action);
        }
    if (fieldDtoTouchMove && source.fieldDtoTouchMove)
        getDtoTouchMove()->takeOverActionId(*source.fieldDtoTouchMove, action.getId());
    if (fieldBehavior && source.fieldBehavior)
        getBehavior()->takeOverActionId(*source.fieldBehavior, action.getId());
}

Ptr<DTOAction> DTOPageItem::getCopiedAction(const DTOAction& original) const {
    return firstAction(getActions(), [&](auto& action) {
        auto same = [&](auto getter) { return ((*action).*getter)() == (original.*getter)(); };
        return action->getName().find(original.getName()) != std::string::npos &&
               same(&DTOAction::getDelayToRun) && same(&DTOAction::getImageOffsetX) &&
               same(&DTOAction::getImageOffsetY) && same(&DTOAction::getIsForceAction) &&
               same(&DTOAction::getIsWhileTouched) && same(&DTOAction::getLanguage) &&
               same(&DTOAction::getPlayCount) && same(&DTOAction::getRepeatForever) &&
               same(&DTOAction::getRunOnClick) && same(&DTOAction::getSoundEffect) &&
               same(&DTOAction::getSoundLoop) && same(&DTOAction::getSoundVolume) &&
               action->getType() == original.getType() && action->getId() != original.getId();
    });
}

Ptr<DTOPageItem> DTOPageItem::clone(bool addToParent) {
    Ptr<DTOPageItem> made = copy();
    if (addToParent) {
        if (auto* page = dynamic_cast<DTOPage*>(getParentDTO())) page->addAfter(made, this);
        if (auto* container = dynamic_cast<DTOPageItemContainer*>(getParentDTO()))
            container->addAfter(made, this);
    }
    // Whatever starts an action of the item along with others starts that of the copy too.
    auto originals = getDtoActionList(), copies = made->getDtoActionList();
    for (std::size_t i = 0; getPage() && i < originals.size(); ++i) {
        const std::string& id = originals[i]->getId();
        for (DTO* user : getPage()->childrenWithStringMemberWithValue(id)) {
            auto* action = dynamic_cast<DTOAction*>(user);
            if (action && action->getNextActionInSequence() != id && action->simultaneousActionsContains(id))
                action->addToSimultaneousActions(copies[i]->getId());
        }
    }
    return made;
}

void DTOPageItem::updateNameAfterCopy(const DTOPage* page) {
    std::string name = getName();
    for (int number = 1; page && page->existItemWithName(name); ++number)
        name = getName() + " (" + std::to_string(number) + ")";
    setName(name);
}

void DTOPageItem::clearActionsAndEvents() {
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
