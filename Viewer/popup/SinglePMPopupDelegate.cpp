#include "Viewer/popup/SinglePMPopupDelegate.h"

#include "Viewer/popup/PMPopup.h"

namespace pagemoor {

SinglePMPopupDelegate::SinglePMPopupDelegate(Ptr<DTOSinglePMPopupDelegate> description,
                                             PMPopupContainer* container)
    : PMPopupDelegate(std::move(description), container) {}

Ptr<SinglePMPopupDelegate>
SinglePMPopupDelegate::singlePMPopupDelegateWithDTO(Ptr<DTOSinglePMPopupDelegate> dto) {
    return make<SinglePMPopupDelegate>(std::move(dto));
}

void SinglePMPopupDelegate::openOrClosePopup() {
    if (!getPopup()) return;
    if (getPopup()->isClosed())
        getPopup()->openWindow();
    else
        getPopup()->closeWindow();
}

} // namespace pagemoor
