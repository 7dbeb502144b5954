#include "Viewer/action/ActionWithCondition.h"

#include "DTO/util/PMUtil.h"
#include "Viewer/plain/BaseButton.h"
#include "utility/Log.h"

namespace pagemoor {

bool ActionWithCondition::checkBookWasTouched() {
    const Book& book = page.getBook();
    if (book.isStoreFront() || book.wasTouched) return true;
    kiv::util::log::Log::WriteError(
        "This action has no effect, because the reader has not touched the book yet. Actions for purchases "
        "and accounts only work after the first touch");
    ActionWithCondition::onFailure({}, {});
    return false;
}

bool ActionWithCondition::checkAdultApproval(PageItem& target) {
    auto* button = dynamic_cast<BaseButton*>(&target);
    auto* gate = button ? button->getParentalGate() : nullptr;
    *latestRun.failed = gate && !gate->isPurchaseAllowed(*button, *this);
    return !*latestRun.failed;
}

void ActionWithCondition::failWithMessage(Message title, Message text) {
    auto texts = RunningBook::shared().getTextDictionaryLang();
    onFailure((*texts.*title)(), (*texts.*text)());
}

void ActionWithCondition::forceRunActionsById(const Strings& ids) {
    for (const auto& id : ids) forceRunActionById(id);
}

void ActionWithCondition::onSuccess() { forceRunActionsById(getRecord().getActionsOnSuccess()); }

void ActionWithCondition::onFailure(const std::string& title, const std::string& message) {
    forceRunActionsById(getRecord().getActionsOnFailure());
    if (!getTarget() || (title.empty() && message.empty())) return;
    float wholeSeconds = std::trunc(getRecord().getDelayToExecuteActionOnFail());
    getTarget()->runAction(engine::sequence(
        {engine::delay(wholeSeconds),
         engine::createCallAction([title, message] { PMUtil::messageBox(message, title); })}));
}

} // namespace pagemoor
