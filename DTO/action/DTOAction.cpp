#include "DTO/action/DTOAction.h"

#include <algorithm>
#include <unordered_map>
#include <unordered_set>

namespace pagemoor {

namespace {

/// The ids of all actions, and the ids of their latest copies. A book can contain thousands of actions. To
/// save memory, only the hashes of their ids are stored, and the complete ids only for copied actions.
struct ActionIds {
    std::unordered_set<std::size_t> knownIdHashes;
    std::unordered_map<std::string, std::string> latestCopies;

    static std::size_t hash(const std::string& id) { return std::hash<std::string>()(id); }
};
ActionIds actionIds;

} // namespace

bool DTOAction::areReferencedBy(const Field& field) {
    return field.containsActionIds || field.getReferencedClass == &recordClass;
}

std::string DTOAction::getUpdatedActionId(const std::string& id) {
    if (auto copy = actionIds.latestCopies.find(id); copy != actionIds.latestCopies.end())
        return copy->second;
    return actionIds.knownIdHashes.contains(ActionIds::hash(id)) ? id : "";
}

Strings DTOAction::getUpdatedActionIdsVector(const Strings& ids) {
    Strings updated;
    for (const auto& id : ids) updated.push_back(getUpdatedActionId(id));
    return updated;
}

void DTOAction::updateMap(const std::string& id, const std::string& copiedId) {
    actionIds.knownIdHashes.insert(ActionIds::hash(id));
    if (id != copiedId)
        actionIds.latestCopies[id] = copiedId;
    else if (!actionIds.latestCopies.empty())
        actionIds.latestCopies.erase(id);
}

void DTOAction::onCopiedFrom(const DTO& source) {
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

} // namespace pagemoor
