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

/// Actions that keep values beyond the page and ask for them, and that tell the reader something.
namespace pagemoor {

// --- Variables of the book. Those of one name are one, in all books.

class ActionSetVariable : public ActionCall<DTOActionSetVariable> {
public:
    ActionSetVariable(PageItem& owner, const Ptr<DTOActionSetVariable>& dto);
    void callback(PageItem& target) override;

private:
    std::string variableName;
};

/// Runs the action that belongs to the variable's value.
class ActionVariableEqualTo : public ActionCall<DTOActionVariableEqualTo> {
public:
    ActionVariableEqualTo(PageItem& owner, const Ptr<DTOActionVariableEqualTo>& dto);
    void callback(PageItem& target) override;
    bool worksInCollision() const override { return !last.hasStartedOther; }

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
    bool verify() const override;
};

// --- Messages

struct ActionUpdateItem : ActionOf<DTOActionUpdateItem> {
    using ActionOf::ActionOf;
    Ptr<engine::Action> getBaseAction() override;
};

struct ActionShowCCMessage : ActionOf<DTOActionShowCCMessage> {
    using ActionOf::ActionOf;
    Ptr<engine::Action> getBaseAction() override;
};

struct ShowHideActivityIndicator : ActionCall<DTOShowHideActivityIndicator> {
    using ActionCall::ActionCall;
    void callback(PageItem& target) override;
};

} // namespace pagemoor
