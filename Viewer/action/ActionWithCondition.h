#pragma once

#include "DTO/action/DTOActionWithCondition.h"
#include "Viewer/action/ActionOf.h"
#include "services/shared/IWSResponse.h"
#include "services/shared/RunningBook.h"

namespace pagemoor {

/// An action that succeeds or fails. Each result starts its own list of actions. Derived classes decide about
/// the result. This class itself has no effect.
class ActionWithCondition : public ActionOf<DTOActionWithCondition>, public IWSResponse {
public:
    using ActionOf::ActionOf;

    Ptr<engine::Action> getBaseAction() override { return engine::delay(0); }
    void satisfyCondition(bool result) {
        if (result)
            onSuccess();
        else
            onFailure({}, {});
    }
    using IWSResponse::onSuccess;
    void onSuccess() override;
    /// Starts the actions for a failure. If one of the texts is not empty, also shows a message after the
    /// delay that the record contains.
    void onFailure(const std::string& title, const std::string& message) override;

protected:
    /// Returns whether the reader has touched the book since it was opened. If not, the action fails, because
    /// a book must not buy titles or use the reader's account by itself. In the store front, no touch is
    /// needed, and the result is always true.
    bool checkBookWasTouched();
    /// Returns whether the purchase may start now. If `target` has a parental gate, the result is false at
    /// first. When an adult has answered the question of the gate, the action runs again, and the result is
    /// true.
    bool checkAdultApproval(PageItem& target);
    /// Makes the action fail with a message in the reader's language.
    void failWithMessage(Message title, Message text);
    /// Starts all these actions, even if their items are busy.
    void forceRunActionsById(const Strings& ids);
};

/// An action that succeeds if `isConditionMet` returns true, and otherwise fails.
template <class Dto>
struct ActionVerify : ActionCall<Dto, PageItem, ActionWithCondition> {
    using ActionCall<Dto, PageItem, ActionWithCondition>::ActionCall;
    void callback(PageItem&) override { this->satisfyCondition(isConditionMet()); }
    bool repeatsEffectDuringCollision() const override { return !this->latestRun.hasStartedOtherAction; }
    virtual bool isConditionMet() const = 0;
};

} // namespace pagemoor
