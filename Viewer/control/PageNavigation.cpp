#include "Viewer/control/PageNavigation.h"

#include "DTO/book/ErrorContext.h"
#include "Viewer/book/Page.h"
#include "platform/android/Analytics.h"
#include "platform/android/PlatformSpecifics.h"

namespace pagemoor {

void PageNavigation::onButtonPressed() {
    scheduleOnce("goToPage", 0, [this, approvedByAdult = isApprovedByAdult()](float) {
        const ErrorContext place(*record);
        PlatformSpecifics::showActivityIndicator();
        getBook().goToPage(getDTOAs<DTOPageNavigationItem>()->getIndex(), Book::PageChangeKind::Link,
                           approvedByAdult);
    });
    if (getAnalyticsEventName() == "start_now_selected")
        FlurryAnalytics::logEvent(getAnalyticsEventName(), false);
}

} // namespace pagemoor
