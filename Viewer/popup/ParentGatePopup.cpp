#include "Viewer/popup/ParentGatePopup.h"

#include "Viewer/item/Action.h"
#include "Viewer/popup/PMPopup.h"
#include "utility/Log.h"

namespace pagemoor {

ParentGatePopup::ParentGatePopup(Page& page, Ptr<DTOParentGatePopup> description)
    : SinglePMPopupDelegate(page, std::move(description)) {
    // The position of the open popup refers to a box of this size.
    setContentSize({20, 20});
}

void ParentGatePopup::show(IParentalControlDelegate* newWaiting) {
    answered = false;
    purchase = nullptr;
    openOrClosePopup();
    waiting = getPopup() && getPopup()->isOpen() ? newWaiting : nullptr;
    pressWaits = true;
}

bool ParentGatePopup::mayBuy(IParentalControlDelegate& button, Action& next) {
    if (next.isBehindGate() && std::exchange(answered, false)) return true;
    if (!waiting) {
        show(&button);
        pressWaits = false;
    }
    if (waiting.get() != &button) return false;
    purchase = &next;
    // Stop the action, because its sound may still be playing when the adult answers. `hide` would then
    // assume that the purchase has already started.
    next.stopAction();
    return false;
}

void ParentGatePopup::hide(bool success) {
    kiv::util::log::Log::WriteInfo("ParentGatePopup::hide");
    auto held = waiting.hold();
    answered = success;
    if (success && held) {
        if (pressWaits) waiting.get()->onSuccess();
        // The press may have started the purchase already.
        if (Ptr<Action> next = purchase.lock(); next && next->isThisActionDone()) {
            next->forceRunAction();
            next->passGate();
        }
    }
    if (getPopup()) getPopup()->closeWindow();
}

void ParentGatePopup::onPopupClose() {
    waiting = nullptr;
    SinglePMPopupDelegate::onPopupClose();
}

bool ParentGatePopup::collides(float x, float y) {
    return releasedImage && SinglePMPopupDelegate::collides(x, y);
}

} // namespace pagemoor
