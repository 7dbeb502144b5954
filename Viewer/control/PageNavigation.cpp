#include "Viewer/control/PageNavigation.h"

#include "Viewer/book/ProductManager.h"
#include "platform/android/Analytics.h"
#include "platform/android/PlatformSpecifics.h"

namespace pagemoor {

void PageNavigation::onButtonPressed() {
    PlatformSpecifics::showActivityIndicator();
    scheduleOnce("goToPage", 0, [index = getDTOAs<DTOPageNavigationItem>()->getIndex()](float) {
        ProductManager::sharedInstance().goToPage(index, true, true);
    });
    if (getEventName() == "start_now_selected") FlurryAnalytics::logEvent(getEventName(), false);
}

} // namespace pagemoor
