#include "Viewer/popup/RatePopup.h"

#include "services/shared/AppiraterInterface.h"

namespace pagemoor {

void RatePopup::onClickedRateApp() {
    auto* gate = ParentGate::find(getPage(), getDTOAs<DTORatePopup>()->getParentGateId());
    gate ? gate->show(this) : onSuccess();
}

void RatePopup::onSuccess() { AppiraterInterface::sharedInstance().okToRate(); }

} // namespace pagemoor
