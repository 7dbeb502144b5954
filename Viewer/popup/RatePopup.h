#pragma once

#include "DTO/util/PMEventController.h"
#include "DTO/widget/DTORatePopup.h"
#include "Viewer/item/PageItem.h"
#include "Viewer/plain/IParentalControlDelegate.h"

namespace pagemoor {

/// Not to be seen: puts the parental gate before the page on which the app is rated.
class RatePopup : public PageItem, public IParentalControlDelegate, public PMRateEventListener {
public:
    RatePopup(Page& page, Ptr<DTORatePopup> dto) : PageItem(page, std::move(dto)) {}

    void onClickedRateApp() override;
    void onSuccess() override;
};

} // namespace pagemoor
