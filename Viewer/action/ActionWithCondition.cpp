#include "Viewer/action/ActionWithCondition.h"

#include "DTO/util/PMUtil.h"
#include "Viewer/page/IdManager.h"

namespace pagemoor {

ActionWithCondition::ActionWithCondition(PageItem& owner, const Ptr<DTOActionWithCondition>& dto)
    : ActionOf(owner, dto), actionsOnSuccess(initIdTemplate(dto->getActionsOnSuccess(), owner)),
      actionsOnFailure(initIdTemplate(dto->getActionsOnFailure(), owner)) {}

Strings ActionWithCondition::initIdTemplate(Strings ids, const PageItem& owner) {
    if (!owner.getUDID().empty())
        for (auto& id : ids) id += "_" + owner.getUDID();
    return ids;
}

void ActionWithCondition::runActionsById(Strings ids) {
    for (const auto& id : ids)
        if (Ptr<Action> action = findAction(id)) action->forceRunAction();
}

void ActionWithCondition::onSuccess() { runActionsById(actionsOnSuccess); }

void ActionWithCondition::onFailure(const std::string& title, const std::string& message) {
    runActionsById(actionsOnFailure);
    if (!getTarget() || (title.empty() && message.empty())) return;
    float wholeSeconds = std::trunc(dto().getDelayToExecuteActionOnFail());
    getTarget()->runAction(engine::sequence({engine::delay(wholeSeconds), engine::call([title, message] {
                                                 PMUtil::messageBox(message, title);
                                             })}));
}

} // namespace pagemoor
