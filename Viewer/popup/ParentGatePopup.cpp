#include "Viewer/popup/ParentGatePopup.h"

#include "Viewer/item/Action.h"
#include "Viewer/popup/PMPopup.h"
#include "utility/Log.h"

namespace pagemoor {

ParentGatePopup::ParentGatePopup(Page& page, Ptr<DTOParentGatePopup> record)
    : SinglePMPopupDelegate(page, std::move(record)) {
    // The popup is positioned relative to the lower left corner of this item. Book files expect this size of
    // the item, even if its image has another size.
    setContentSize({20, 20});
}

void ParentGatePopup::show(IParentalControlDelegate* delegate) {
    isNextPurchaseApproved = false;
    purchaseAwaitingAnswer = nullptr;
    openOrClosePopup();
    delegateAwaitingAnswer = getPopup() && getPopup()->isOpen() ? delegate : nullptr;
    isPressAwaitingAnswer = true;
}

bool ParentGatePopup::isPurchaseAllowed(IParentalControlDelegate& button, Action& purchase) {
    if (purchase.isApprovedByAdult() && std::exchange(isNextPurchaseApproved, false)) return true;
    if (!delegateAwaitingAnswer) {
        show(&button);
        isPressAwaitingAnswer = false;
    }
    if (delegateAwaitingAnswer.get() != &button) return false;
    purchaseAwaitingAnswer = &purchase;
    // After the right answer, `hide` starts the purchase action again, but only if this action has ended.
    // Therefore the action is marked as ended now.
    purchase.stopAction();
    return false;
}

void ParentGatePopup::hide(bool success) {
    kiv::util::log::Log::WriteInfo("ParentGatePopup::hide");
    auto held = delegateAwaitingAnswer.lockAsIPtr();
    isNextPurchaseApproved = success;
    if (success && held) {
        if (isPressAwaitingAnswer) delegateAwaitingAnswer.get()->onSuccess();
        // If `onSuccess` has already started the purchase, do not start it again.
        if (Ptr<Action> next = purchaseAwaitingAnswer.lock(); next && next->isThisActionDone()) {
            next->forceRunAction();
            next->setApprovedByAdult();
        }
    }
    if (getPopup()) getPopup()->closeWindow();
}

void ParentGatePopup::onPopupClose() {
    delegateAwaitingAnswer = nullptr;
    SinglePMPopupDelegate::onPopupClose();
}

bool ParentGatePopup::collides(float x, float y) {
    return releasedImage && SinglePMPopupDelegate::collides(x, y);
}

} // namespace pagemoor
