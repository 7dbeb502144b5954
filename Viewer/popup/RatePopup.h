#pragma once

#include "DTO/widget/DTORatePopup.h"
#include "Viewer/control/IParentalControlDelegate.h"
#include "Viewer/item/PageItem.h"
#include "utility/PMEventController.h"

namespace pagemoor {

/// Not to be seen: puts the parental gate before the page on which the app is rated.
class RatePopup : public PageItem, public IParentalControlDelegate, public PMRateEventListener {
public:
    RatePopup(BasePage& page, Ptr<DTORatePopup> dto) : PageItem(page, std::move(dto)) {}

    void onClickedRateApp() override;
    void onSuccess() override;
};

} // namespace pagemoor
