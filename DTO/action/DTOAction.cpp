#include "DTO/action/DTOAction.h"

#include "DTO/book/DTOPage.h"
#include "DTO/item/DTOPageItem.h"

#include <algorithm>
#include <unordered_map>

namespace pagemoor {

namespace {

/// From the id of every action there ever was to that of its latest copy.
std::unordered_map<std::string, std::string>& idMap() {
    static std::unordered_map<std::string, std::string> map;
    return map;
}

} // namespace

std::string DTOAction::getUpdatedActionId(const std::string& id) { return idMap()[id]; }

Strings DTOAction::getUpdatedActionIdsVector(const Strings& ids) {
    Strings updated;
    for (const auto& id : ids) updated.push_back(getUpdatedActionId(id));
    return updated;
}

void DTOAction::updateMap(const std::string& id, const std::string& copiedId) { idMap()[id] = copiedId; }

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

} // namespace pagemoor
