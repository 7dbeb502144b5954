#include "Viewer/control/PageNavigation.h"

#include "DTO/book/BookPlace.h"
#include "Viewer/book/Page.h"
#include "platform/android/Analytics.h"
#include "platform/android/PlatformSpecifics.h"

namespace pagemoor {

void PageNavigation::onButtonPressed() {
    scheduleOnce("goToPage", 0, [this, behindGate = isBehindGate()](float) {
        const BookPlace place(*dto);
        PlatformSpecifics::showActivityIndicator();
        getBook().goToPage(getDTOAs<DTOPageNavigationItem>()->getIndex(), Book::Way::Link, behindGate);
    });
    if (getEventName() == "start_now_selected") FlurryAnalytics::logEvent(getEventName(), false);
}

} // namespace pagemoor
