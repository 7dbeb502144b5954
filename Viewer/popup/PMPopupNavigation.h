#pragma once

#include "DTO/widget/DTOPMPopupNavigation.h"
#include "Viewer/plain/BaseButton.h"

namespace pagemoor {

class PMPopupWindow;

/// Leads from one window of a popup to another as soon as it is touched.
class PMPopupNavigation : public BaseButton {
public:
    PMPopupNavigation(Page& page, Ptr<DTOPMPopupNavigation> dto, PMPopupWindow& window);

    bool pageitemOnTouchBegan(Point point) override;

private:
    WeakPtr<PMPopupWindow> window;
};

} // namespace pagemoor
