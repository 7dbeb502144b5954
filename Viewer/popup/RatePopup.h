#pragma once

#include "DTO/util/PMEventController.h"
#include "DTO/widget/DTORatePopup.h"
#include "Viewer/item/PageItem.h"
#include "Viewer/plain/IParentalControlDelegate.h"

namespace pagemoor {

/// An invisible item that shows a parental gate before the reader can rate the app.
class RatePopup : public PageItem, public IParentalControlDelegate, public PMRateEventListener {
public:
    RatePopup(Page& page, Ptr<DTORatePopup> record) : PageItem(page, std::move(record)) {}

    void onClickedRateApp() override;
    void onSuccess() override;
};

} // namespace pagemoor
