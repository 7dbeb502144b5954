#pragma once

#include "DTO/widget/DTOSinglePMPopupDelegate.h"
#include "Viewer/popup/PMPopupDelegate.h"

namespace pagemoor {

/// A button with a popup that does not belong to a `PMPopupContainer`.
class SinglePMPopupDelegate : public PMPopupDelegate {
public:
    SinglePMPopupDelegate(Page& page, Ptr<DTOSinglePMPopupDelegate> record)
        : PMPopupDelegate(page, std::move(record), nullptr) {}

    virtual void openOrClosePopup();
};

} // namespace pagemoor
