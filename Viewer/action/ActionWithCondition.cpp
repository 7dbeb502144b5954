#include "Viewer/action/ActionWithCondition.h"

#include "DTO/util/PMUtil.h"

namespace pagemoor {

void ActionWithCondition::refuse(Message title, Message text) {
    auto texts = RunningBook::shared().getTextDictionaryLang();
    onFailure((*texts.*title)(), (*texts.*text)());
}

void ActionWithCondition::runActionsById(const Strings& ids) {
    for (const auto& id : ids) forceRunOther(id);
}

void ActionWithCondition::onSuccess() { runActionsById(dto().getActionsOnSuccess()); }

void ActionWithCondition::onFailure(const std::string& title, const std::string& message) {
    runActionsById(dto().getActionsOnFailure());
    if (!getTarget() || (title.empty() && message.empty())) return;
    float wholeSeconds = std::trunc(dto().getDelayToExecuteActionOnFail());
    getTarget()->runAction(engine::sequence({engine::delay(wholeSeconds), engine::call([title, message] {
                                                 PMUtil::messageBox(message, title);
                                             })}));
}

} // namespace pagemoor
