#include "Viewer/popup/SinglePMPopupDelegate.h"

#include "Viewer/popup/PMPopup.h"

namespace pagemoor {

SinglePMPopupDelegate::SinglePMPopupDelegate(Page& page, Ptr<DTOSinglePMPopupDelegate> description,
                                             PMPopupContainer* container)
    : PMPopupDelegate(page, std::move(description), container) {}

void SinglePMPopupDelegate::openOrClosePopup() {
    if (!getPopup()) return;
    if (getPopup()->isClosed())
        getPopup()->openWindow();
    else
        getPopup()->closeWindow();
}

} // namespace pagemoor
