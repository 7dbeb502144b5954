#include "Viewer/popup/PMPopupNavigation.h"

#include "Viewer/popup/PMPopupWindow.h"

namespace pagemoor {

PMPopupNavigation::PMPopupNavigation(Ptr<DTOPMPopupNavigation> description, PMPopupWindow& window)
    : BaseButton(std::move(description)), window(&window) {}

Ptr<PMPopupNavigation> PMPopupNavigation::PMPopupNavigationWithDTO(Ptr<DTOPMPopupNavigation> dto,
                                                                   PMPopupWindow& window) {
    return make<PMPopupNavigation>(std::move(dto), window);
}

bool PMPopupNavigation::pageitemOnTouchBegan(Point point) {
    BaseButton::pageitemOnTouchBegan(point);
    if (auto held = window.lock()) held->changeCurrentPopup(getDTOAs<DTOPMPopupNavigation>()->getIndex());
    return true;
}

} // namespace pagemoor
