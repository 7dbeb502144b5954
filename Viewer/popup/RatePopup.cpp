#include "Viewer/popup/RatePopup.h"

#include "Viewer/popup/ParentGatePopup.h"
#include "services/shared/AppiraterInterface.h"

namespace pagemoor {

void RatePopup::onClickedRateApp() {
    if (!ParentGatePopup::show(getPage(), getDTOAs<DTORatePopup>()->getParentGateId(), this)) onSuccess();
}

void RatePopup::onSuccess() { AppiraterInterface::sharedInstance().okToRate(); }

} // namespace pagemoor
