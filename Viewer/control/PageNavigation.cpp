#include "Viewer/control/PageNavigation.h"

#include "DTO/book/ErrorContext.h"
#include "Viewer/book/Page.h"
#include "platform/android/Analytics.h"
#include "platform/android/PlatformSpecifics.h"

namespace pagemoor {

void PageNavigation::onButtonPressed() {
    auto goToPage = [&book = getBook(), record = getDTOAs<DTOPageNavigationItem>(),
                     approvedByAdult = isApprovedByAdult()](float) {
        const ErrorContext place(*record);
        PlatformSpecifics::showActivityIndicator();
        book.goToPage(record->getIndex(), Book::PageChangeKind::Link, approvedByAdult);
    };
    // The timer belongs to the page, because a paused button cannot run timers.
    getPage().scheduleOnce("goToPage", 0, goToPage);
    if (getAnalyticsEventName() == "start_now_selected")
        FlurryAnalytics::logEvent(getAnalyticsEventName(), false);
}

} // namespace pagemoor
