#include "Viewer/popup/ParentGatePopup.h"

#include "utility/Log.h"

namespace pagemoor {

ParentGatePopup::ParentGatePopup(Page& page, Ptr<DTOParentGatePopup> description)
    : SinglePMPopupDelegate(page, std::move(description)) {
    // Open gates are placed against a box of this size.
    setContentSize({20, 20});
}

void ParentGatePopup::show(IParentalControlDelegate* newWaiting) {
    waiting = newWaiting;
    openOrClosePopup();
}

void ParentGatePopup::hide(bool success) {
    kiv::util::log::Log::WriteInfo("ParentGatePopup::hide");
    auto held = waiting.hold();
    if (success && held) waiting.get()->onSuccess();
    openOrClosePopup();
}

void ParentGatePopup::onPopupClose() {
    waiting = nullptr;
    SinglePMPopupDelegate::onPopupClose();
}

bool ParentGatePopup::collides(float x, float y) {
    return releasedImage && SinglePMPopupDelegate::collides(x, y);
}

} // namespace pagemoor
