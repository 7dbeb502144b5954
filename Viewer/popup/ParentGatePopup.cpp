#include "Viewer/popup/ParentGatePopup.h"

#include "Viewer/popup/PMPopup.h"
#include "utility/Log.h"

namespace pagemoor {

ParentGatePopup::ParentGatePopup(Page& page, Ptr<DTOParentGatePopup> description)
    : SinglePMPopupDelegate(page, std::move(description)) {
    // Open gates are placed against a box of this size.
    setContentSize({20, 20});
}

void ParentGatePopup::show(IParentalControlDelegate* newWaiting) {
    answered = false;
    openOrClosePopup();
    waiting = getPopup() && getPopup()->isOpen() ? newWaiting : nullptr;
}

void ParentGatePopup::hide(bool success) {
    kiv::util::log::Log::WriteInfo("ParentGatePopup::hide");
    auto held = waiting.hold();
    answered = success;
    if (success && held) waiting.get()->onSuccess();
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
