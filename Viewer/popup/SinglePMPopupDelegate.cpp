#include "Viewer/popup/SinglePMPopupDelegate.h"

#include "Viewer/popup/PMPopup.h"

namespace pagemoor {

void SinglePMPopupDelegate::openOrClosePopup() {
    if (!getPopup()) return;
    if (getPopup()->isClosed())
        getPopup()->openWindow();
    else
        getPopup()->closeWindow();
}

} // namespace pagemoor
