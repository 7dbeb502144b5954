#pragma once

#include "DTO/widget/DTOSinglePMPopupDelegate.h"
#include "Viewer/popup/PMPopupDelegate.h"

namespace pagemoor {

/// A button with a popup that stands on the page by itself.
class SinglePMPopupDelegate : public PMPopupDelegate {
public:
    explicit SinglePMPopupDelegate(Ptr<DTOSinglePMPopupDelegate> dto, PMPopupContainer* container = nullptr);
    static Ptr<SinglePMPopupDelegate> singlePMPopupDelegateWithDTO(Ptr<DTOSinglePMPopupDelegate> dto);

    virtual void openOrClosePopup();
};

} // namespace pagemoor
