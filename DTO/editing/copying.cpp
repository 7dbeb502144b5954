/*
 * Copies actions and page items, and repairs the names and ids that refer to them. In copyActions,
 * an accepted copy first joins the list, then gets a name that suits its new owner, and then empty
 * event fields take over the id of the original action. Only after that does afterCopy exchange
 * the action ids for updated ones, so it has to come last. getCopiedAction finds the copy of an
 * action by comparing names and settings.
 */
#include "DTO/action/DTOAction.h"
#include "DTO/book/DTOPage.h"
#include "DTO/item/DTOPageItemContainer.h"
#include "DTO/kinds/acceptedActions.h"
#include "DTO/motion/DTOTouchMove.h"
#include "DTO/physics/DTOBehavior.h"

#include <algorithm>

// Functions that copy records, and correct their names and ids.

namespace pagemoor {

// Passes the fields marked `containsActionIds` through the id lookup of DTOAction, whether they
// hold one id or a list, and then does the same for all descendants.
void DTO::afterCopy(bool backup) {
    for (const Field* field : getClass().getFields()) {
        if (!field->containsActionIds) continue;
        if (auto* one = std::get_if<Slot<std::string>>(&field->memberVariable))
            setAndMarkDirty(this->*one->member, DTOAction::getUpdatedActionId(this->*one->member));
        if (auto* list = std::get_if<Slot<Strings>>(&field->memberVariable))
            setAndMarkDirty(this->*list->member, DTOAction::getUpdatedActionIdsVector(this->*list->member));
    }
    for (DTO* child : children) child->afterCopy(backup);
}

void DTO::copyFieldsWithActionId(const DTO& source, const std::string& actionId) {
    const auto& known = source.getClass().getFields();
    for (const Field* field : getClass().getFields()) {
        auto* slot = std::get_if<Slot<std::string>>(&field->memberVariable);
        // The field must belong to both classes, because its member pointer is also applied to
        // `source`. Fields are compared by address, not by key.
        if (!slot || !field->containsActionIds || std::find(known.begin(), known.end(), field) == known.end())
            continue;
        // A field that already has a value keeps it. The id written here is still that of the
        // original action. The callers run afterCopy later to update it.
        if ((this->*slot->member).empty() && source.*slot->member == actionId)
            setAndMarkDirty(this->*slot->member, actionId);
    }
}

void DTOAction::correctActionIdsAfterCopy(const DTOPageItem& source, const DTOPageItem& copied,
                                          const DTOAction& original) {
    // Returns the id of the copy of an action. Returns an empty text if there is no copy.
    auto copiedId = [&](const std::string& id) {
        auto action = source.getActionById(id);
        auto copy = action ? copied.getCopiedAction(*action) : nullptr;
        return copy ? copy->getId() : std::string();
    };
    fieldSimultaneousActions.clear();
    for (const auto& id : original.fieldSimultaneousActions) {
        // An action that `source` does not own keeps its id, while an owned one without a copy is
        // dropped. If `source` owns "3", copied as "21", but not "9", the list "3", "9" becomes
        // "21", "9".
        std::string other = source.getActionById(id) ? copiedId(id) : id;
        if (!other.empty()) fieldSimultaneousActions.push_back(other);
    }
    for (auto field : {&DTOAction::fieldNextActionForNextTouch, &DTOAction::fieldNextActionInSequence,
                       &DTOAction::fieldActionWhenSoundFinished})
        if (std::string id = copiedId(original.*field); !id.empty()) this->*field = id;
}

// Needs the parent to be set already, because its name replaces the first occurrence of the old
// owner's name. "Cat Run", copied from "Cat" to "Dog", becomes "Dog Run".
void DTOAction::updateNameAfterCopy(DTOPage* page, const std::string& oldOwnerName) {
    std::string name = getName();
    std::size_t place = oldOwnerName.empty() ? name.npos : name.find(oldOwnerName);
    if (place != name.npos && getParentDTO())
        setName(name.replace(place, oldOwnerName.size(), getParentDTO()->getName()));
    if (!page) return;
    // `existActionWithName` also finds this action itself, so `number` becomes 1 even if the name is unique.
    // Therefore the action is only renamed if `number` is 2 or more.
    int number = 0;
    for (name = getName(); page->existActionWithName(name);)
        name = getName() + " (" + std::to_string(++number) + ")";
    if (number >= 2) setName(name);
}

bool DTOPageItem::validateAction(const DTOAction* action) const {
    return action && acceptsAction(getClass(), action->getClass());
}

bool DTOPageItem::copyAction(DTOAction& action) {
    Ptr<DTOAction> copy = action.copy();
    if (!validateAction(copy.get())) return false;
    // The copy joins the list before it is renamed, because updateNameAfterCopy reads the name of
    // its new parent.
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
            // The caller gets the original action here, not the rejected copy.
            refused.push_back(action);
            continue;
        }
        addToDtoActionList(copy);
        copy->updateNameAfterCopy(getPage(), source.getName());
        updateEventsAfterCopyActions(source, *action);
    }
    // Runs once after the loop, when all accepted actions have their copies, so that ids can also
    // refer to actions later in the list.
    afterCopy(false);
    return refused;
}

void DTOPageItem::updateEventsAfterCopyActions(const DTOPageItem& source, const DTOAction& action) {
    copyFieldsWithActionId(source, action.getId());
    // Children are not matched by position. Each child item is compared with every child item of
    // the source, and only its empty fields can change.
    for (DTO* child : getChildren())
        for (DTO* other : source.getChildren()) {
            auto *item = dynamic_cast<DTOPageItem*>(child), *otherItem = dynamic_cast<DTOPageItem*>(other);
            if (item && otherItem) item->updateEventsAfterCopyActions(*otherItem, action);
        }
    if (fieldDtoTouchMove && source.fieldDtoTouchMove)
        getDtoTouchMove()->copyFieldsWithActionId(*source.fieldDtoTouchMove, action.getId());
    if (fieldBehavior && source.fieldBehavior)
        getBehavior()->copyFieldsWithActionId(*source.fieldBehavior, action.getId());
}

Ptr<DTOAction> DTOPageItem::getCopiedAction(const DTOAction& original) const {
    return findFirst(getActions(), [&](auto& action) {
        auto same = [&](auto getter) { return ((*action).*getter)() == (original.*getter)(); };
        // The name only has to contain the original name, since a copy may have got a suffix:
        // "Run" is found in "Run (2)". The differing id keeps the original from matching itself.
        // If several actions match, the first one is returned.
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
    // Find the actions on the page that start an action of the original item as one of their "Simultaneous
    // Actions". Make them also start the copied action.
    auto originals = getDtoActionList(), copies = made->getDtoActionList();
    for (std::size_t i = 0; getPage() && i < originals.size(); ++i) {
        const std::string& id = originals[i]->getId();
        for (DTO* user : getPage()->childrenWithStringMemberWithValue(id)) {
            auto* action = dynamic_cast<DTOAction*>(user);
            // The search also returns records that hold the id in some other field, so only
            // actions with it in their simultaneous list are changed. `copies[i]` relies on copy()
            // keeping the number and order of the actions.
            if (action && action->getNextActionInSequence() != id && action->simultaneousActionsContains(id))
                action->addToSimultaneousActions(copies[i]->getId());
        }
    }
    return made;
}

void DTOPageItem::updateNameAfterCopy(const DTOPage* page) {
    std::string name = getName();
    // The number is always added to the unchanged name. If "Cat" and "Cat (1)" exist, the result
    // is "Cat (2)", not "Cat (1) (2)". Without a page the name stays the same.
    for (int number = 1; page && page->existItemWithName(name); ++number)
        name = getName() + " (" + std::to_string(number) + ")";
    setName(name);
}

} // namespace pagemoor
