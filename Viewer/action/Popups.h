#pragma once

#include "DTO/action/DTOActionClearFields.h"
#include "DTO/action/DTOActionClosePMPopup.h"
#include "DTO/action/DTOActionOpenPopup.h"
#include "DTO/action/DTOActionPopupNavigation.h"
#include "Viewer/action/ActionOf.h"
#include "Viewer/control/Form.h"
#include "Viewer/popup/PMPopup.h"
#include "Viewer/popup/PMPopupWindow.h"

/// Actions for popups and forms.
namespace pagemoor {

/// Returns the popup to which an item belongs. The item can be the popup itself, a window of the popup, or
/// the button that opens the popup. Returns null for other items.
PMPopup* findPopup(PageItem& item);

/// An action that opens or closes a popup. Its engine action runs on the popup, because popups are never
/// paused. The target can be the button of the popup, which can be paused.
template <class Dto>
struct ActionOnPopup : ActionCall<Dto> {
    using ActionCall<Dto>::ActionCall;
    engine::Node& getNode(PageItem& target) const override {
        auto* popup = findPopup(target);
        return popup ? *popup : target;
    }
    void callback(PageItem& target) override {
        if (auto* popup = findPopup(target))
            applyToPopup(*popup);
        else
            this->reportUnsuitableTarget(target);
    }
    virtual void applyToPopup(PMPopup& popup) = 0;
};

struct ActionOpenPMPopup : ActionOnPopup<DTOActionOpenPopup> {
    using ActionOnPopup::ActionOnPopup;
    bool opensPopup() const override { return true; }
    void applyToPopup(PMPopup& popup) override { popup.openWindow(0, isApprovedByAdult()); }
};

struct ActionClosePMPopup : ActionOnPopup<DTOActionClosePMPopup> {
    using ActionOnPopup::ActionOnPopup;
    void applyToPopup(PMPopup& popup) override { popup.closeWindow(); }
};

struct ActionPopupNavigation : ActionCall<DTOActionPopupNavigation, PMPopupWindow> {
    using ActionCall::ActionCall;
    void callback(PMPopupWindow& target) override {
        target.changeCurrentPopup(getRecord().getIndexToNavigate());
    }
};

struct ActionClearFields : ActionCall<DTOActionClearFields, Form> {
    using ActionCall::ActionCall;
    Ptr<engine::Action> getBaseAction() override { return checkTargetAndCreateCall("ActionClearFields", 29); }
    void callback(Form& target) override { target.clearFields(); }
};

} // namespace pagemoor
