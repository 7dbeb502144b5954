#pragma once

#include "DTO/widget/DTOPMPopupNavigation.h"
#include "Viewer/plain/BaseButton.h"

namespace pagemoor {

class PMPopupWindow;

/// A button that shows another window of its popup. It reacts at the beginning of a touch.
class PMPopupNavigation : public BaseButton {
public:
    PMPopupNavigation(Page& page, Ptr<DTOPMPopupNavigation> record, PMPopupWindow& window);

    bool pageitemOnTouchBegan(Point point) override;

private:
    WeakPtr<PMPopupWindow> window;
};

} // namespace pagemoor
