#include "Viewer/popup/RatePopup.h"

#include "services/shared/AppiraterInterface.h"

namespace pagemoor {

void RatePopup::onClickedRateApp() {
    if (auto* gate = ParentGate::find(getPage(), getDTOAs<DTORatePopup>()->getParentGateId()))
        gate->show(this);
    else
        onSuccess();
}

void RatePopup::onSuccess() { AppiraterInterface::sharedInstance().okToRate(); }

} // namespace pagemoor
