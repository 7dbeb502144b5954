#include "Viewer/popup/RatePopup.h"

#include "services/shared/AppiraterInterface.h"

namespace pagemoor {

void RatePopup::onClickedRateApp() {
    if (!ParentGate::show(getPage(), getDTOAs<DTORatePopup>()->getParentGateId(), this)) onSuccess();
}

void RatePopup::onSuccess() { AppiraterInterface::sharedInstance().okToRate(); }

} // namespace pagemoor
