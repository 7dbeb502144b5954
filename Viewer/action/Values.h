#pragma once

#include "DTO/action/DTOActionEarnBadge.h"
#include "DTO/action/DTOActionResetOwnedBadges.h"
#include "DTO/action/DTOActionSetVariable.h"
#include "DTO/action/DTOActionShowCCMessage.h"
#include "DTO/action/DTOActionUpdateItem.h"
#include "DTO/action/DTOActionVariableEqualTo.h"
#include "DTO/action/DTOActionVerifyIfBadgeIsOwned.h"
#include "DTO/action/DTOShowHideActivityIndicator.h"
#include "Viewer/action/ActionWithCondition.h"

/// Actions for messages to the reader, and for variables and badges, which keep their values when the page
/// changes.
namespace pagemoor {

// --- Variables. All books share variables with the same name.

class ActionSetVariable : public ActionCall<DTOActionSetVariable> {
public:
    ActionSetVariable(PageItem& owner, const Ptr<DTOActionSetVariable>& record);
    void callback(PageItem& target) override;

private:
    std::string variableName;
};

/// Starts the action that the record lists for the current value of the variable.
class ActionVariableEqualTo : public ActionCall<DTOActionVariableEqualTo> {
public:
    ActionVariableEqualTo(PageItem& owner, const Ptr<DTOActionVariableEqualTo>& record);
    void callback(PageItem& target) override;
    bool repeatsEffectDuringCollision() const override { return !latestRun.hasStartedOtherAction; }

private:
    std::string variableName;
};

// --- Badges

struct ActionEarnBadge : ActionCall<DTOActionEarnBadge> {
    using ActionCall::ActionCall;
    void callback(PageItem& target) override;
};

struct ActionResetOwnedBadges : ActionCall<DTOActionResetOwnedBadges> {
    using ActionCall::ActionCall;
    void callback(PageItem& target) override;
};

struct ActionVerifyIfBadgeIsOwned : ActionVerify<DTOActionVerifyIfBadgeIsOwned> {
    using ActionVerify::ActionVerify;
    bool isConditionMet() const override;
};

// --- Store

/// Updates an item that shows titles of the store.
struct ActionUpdateItem : ActionOf<DTOActionUpdateItem> {
    using ActionOf::ActionOf;
    Ptr<engine::Action> getBaseAction() override;
};

// --- Messages

/// Shows a message in a dialog of the device.
struct ActionShowCCMessage : ActionOf<DTOActionShowCCMessage> {
    using ActionOf::ActionOf;
    Ptr<engine::Action> getBaseAction() override;
};

struct ShowHideActivityIndicator : ActionCall<DTOShowHideActivityIndicator> {
    using ActionCall::ActionCall;
    void callback(PageItem& target) override;
};

} // namespace pagemoor
