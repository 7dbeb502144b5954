/*
 * Runs one of two lists of actions, depending on how a condition turned out. A failure runs its
 * actions first and then, if there is any text, shows a message after a delay.
 */
#include "Viewer/pm/book/page/item/action/ActionWithCondition.h"

#include "DTO/util/PMUtil.h"
#include "Viewer/pm/book/page/IdManager.h"

namespace pagemoor {

namespace {

// The ids come as a copy and each action is held while it runs, since an action may do away with
// the one that owns the list.
void runAll(std::vector<std::string> ids) {
    for (const auto& id : ids)
        if (Ptr<Action> action = findAction(id)) action->forceRunAction();
}

} // namespace

ActionWithCondition::ActionWithCondition(PageItem& owner, const Ptr<DTOActionWithCondition>& dto)
    : ActionOf(owner, dto), actionsOnSuccess(dto->getActionsOnSuccess()),
      actionsOnFailure(dto->getActionsOnFailure()) {
    if (owner.getUDID().empty()) return;
    for (auto* ids : {&actionsOnSuccess, &actionsOnFailure})
        for (auto& id : *ids) id += "_" + owner.getUDID();
}

void ActionWithCondition::onSuccess() { runAll(actionsOnSuccess); }

void ActionWithCondition::onFailure(const std::string& title, const std::string& message) {
    runAll(actionsOnFailure);
    if (!getTarget() || (title.empty() && message.empty())) return;
    // Fractions are cut off: 2.7 waits 2 seconds.
    float wholeSeconds = std::trunc(dto().getDelayToExecuteActionOnFail());
    getTarget()->runAction(engine::sequence({engine::delay(wholeSeconds), engine::call([title, message] {
                                                 PMUtil::messageBox(message, title);
                                             })}));
}

} // namespace pagemoor
