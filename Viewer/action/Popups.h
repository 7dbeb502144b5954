#pragma once

#include "DTO/action/DTOActionClearFields.h"
#include "DTO/action/DTOActionClosePMPopup.h"
#include "DTO/action/DTOActionOpenPopup.h"
#include "DTO/action/DTOActionPopupNavigation.h"
#include "Viewer/action/ActionOf.h"
#include "Viewer/control/Form.h"
#include "Viewer/popup/PMPopup.h"
#include "Viewer/popup/PMPopupWindow.h"

/// Actions of popups and forms.
namespace pagemoor {

/// The popup that an item is, belongs to or opens. Null for others.
PMPopup* findPopupOf(PageItem& item);

struct ActionOpenPMPopup : ActionCall<DTOActionOpenPopup> {
    using ActionCall::ActionCall;
    void callback(PageItem& target) override {
        auto* popup = findPopupOf(target);
        popup ? popup->openWindow() : complainOfTarget(target);
    }
};

struct ActionClosePMPopup : ActionCall<DTOActionClosePMPopup> {
    using ActionCall::ActionCall;
    void callback(PageItem& target) override {
        auto* popup = findPopupOf(target);
        popup ? popup->closeWindow() : complainOfTarget(target);
    }
};

struct ActionPopupNavigation : ActionCall<DTOActionPopupNavigation, PMPopupWindow> {
    using ActionCall::ActionCall;
    void callback(PMPopupWindow& target) override { target.changeCurrentPopup(dto().getIndexToNavigate()); }
};

struct ActionClearFields : ActionCall<DTOActionClearFields, Form> {
    using ActionCall::ActionCall;
    Ptr<engine::Action> getBaseAction() override { return checked("ActionClearFields", 29); }
    void callback(Form& target) override { target.clearFields(); }
};

} // namespace pagemoor
