#include "Viewer/action/Popups.h"

#include "Viewer/popup/PMPopupDelegate.h"

namespace pagemoor {

PMPopup* findPopup(PageItem& item) {
    if (auto* popup = dynamic_cast<PMPopup*>(&item)) return popup;
    if (auto* window = dynamic_cast<PMPopupWindow*>(&item)) return window->getPopup();
    auto* opener = dynamic_cast<PMPopupDelegate*>(&item);
    return opener ? opener->getPopup() : nullptr;
}

} // namespace pagemoor
