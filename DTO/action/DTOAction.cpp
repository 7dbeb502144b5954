#include "DTO/action/DTOAction.h"

#include "DTO/book/DTOPage.h"
#include "DTO/item/DTOPageItem.h"

#include <algorithm>
#include <unordered_map>
#include <unordered_set>

namespace pagemoor {

namespace {

/// Where the ids of actions lead. Books bring thousands of them and copy few, so of most only the hash is
/// kept.
struct ActionIds {
    std::unordered_set<std::size_t> known;
    std::unordered_map<std::string, std::string> copies;

    static std::size_t hash(const std::string& id) { return std::hash<std::string>()(id); }
};
ActionIds actionIds;

} // namespace

std::string DTOAction::getUpdatedActionId(const std::string& id) {
    if (auto copy = actionIds.copies.find(id); copy != actionIds.copies.end()) return copy->second;
    return actionIds.known.contains(ActionIds::hash(id)) ? id : "";
}

Strings DTOAction::getUpdatedActionIdsVector(const Strings& ids) {
    Strings updated;
    for (const auto& id : ids) updated.push_back(getUpdatedActionId(id));
    return updated;
}

void DTOAction::updateMap(const std::string& id, const std::string& copiedId) {
    actionIds.known.insert(ActionIds::hash(id));
    if (id != copiedId)
        actionIds.copies[id] = copiedId;
    else if (!actionIds.copies.empty())
        actionIds.copies.erase(id);
}

void DTOAction::onCopied(const DTO& source) {
    if (getId() == source.getId()) return;
    updateMap(source.getId(), getId());
    updateMap(getId(), getId());
}

void DTOAction::addToSimultaneousActions(const std::string& actionId) {
    if (simultaneousActionsContains(actionId)) return;
    Strings ids = getSimultaneousActions();
    ids.push_back(actionId);
    setSimultaneousActions(ids);
}

bool DTOAction::simultaneousActionsContains(const std::string& actionId) const {
    const Strings& ids = getSimultaneousActions();
    return std::find(ids.begin(), ids.end(), actionId) != ids.end();
}

float DTOAction::getOwnerOffsetX() const {
    auto* owner = dynamic_cast<DTOPageItem*>(getParentDTO());
    return owner ? float(owner->getPositionX()) + float(owner->getOffsetX()) : 0;
}

float DTOAction::getOwnerOffsetY() const {
    auto* owner = dynamic_cast<DTOPageItem*>(getParentDTO());
    return owner ? float(owner->getPositionY()) + float(owner->getOffsetY()) : 0;
}

void DTOAction::correctActionIdsAfterCopy(const DTOPageItem& source, const DTOPageItem& copied,
                                          const DTOAction& original) {
    /// The id of the copy; empty when the source has the action, but the copied item no copy of it.
    auto copiedId = [&](const std::string& id) {
        auto action = source.getActionById(id);
        auto copy = action ? copied.getCopiedAction(*action) : nullptr;
        return copy ? copy->getId() : std::string();
    };
    fieldSimultaneousActions.clear();
    for (const auto& id : original.fieldSimultaneousActions) {
        std::string other = source.getActionById(id) ? copiedId(id) : id;
        if (!other.empty()) fieldSimultaneousActions.push_back(other);
    }
    for (auto field : {&DTOAction::fieldNextActionForNextTouch, &DTOAction::fieldNextActionInSequence,
                       &DTOAction::fieldActionWhenSoundFinished})
        if (std::string id = copiedId(original.*field); !id.empty()) this->*field = id;
}

void DTOAction::updateNameAfterCopy(DTOPage* page, const std::string& oldOwnerName) {
    std::string name = getName();
    std::size_t place = oldOwnerName.empty() ? name.npos : name.find(oldOwnerName);
    if (place != name.npos && getParentDTO())
        setName(name.replace(place, oldOwnerName.size(), getParentDTO()->getName()));
    if (!page) return;
    // The page holds this action too, so the plain name is always taken once.
    int number = 0;
    for (name = getName(); page->existActionWithName(name);)
        name = getName() + " (" + std::to_string(++number) + ")";
    if (number >= 2) setName(name);
}

} // namespace pagemoor
