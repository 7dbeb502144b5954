#include "Viewer/control/UrlButton.h"

#include "Viewer/book/Page.h"
#include "platform/android/Analytics.h"
#include "platform/android/PlatformSpecifics.h"

namespace pagemoor {

void UrlButton::onSuccess() {
    logButtonPressedEvent();
    PlatformSpecifics::openUrl(getDTOAs<DTOUrlButton>()->getUrl());
}

void UrlButton::logButtonPressedEvent() {
    if (!getAnalyticsEventName().empty()) return FlurryAnalytics::logEvent(getAnalyticsEventName(), false);
    const auto& book = getBook();
    FlurryAnalytics::logEvent("url_button",
                              {{"app", book.getName()},
                               {"page_name", getPage().getPageId()},
                               {"page_number", std::to_string(book.getCurrentPageIndex())},
                               {"url", getDTOAs<DTOUrlButton>()->getUrl()}},
                              false);
}

} // namespace pagemoor
