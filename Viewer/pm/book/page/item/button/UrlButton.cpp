/*
 * Opens the address in its description when pressed, unless a time lock says that the button was
 * not held long enough. The start of the touch is noted first, and the press compares it with the
 * clock: too short a hold brings up a message, a long enough one logs the event and opens the
 * page.
 */
#include "Viewer/pm/book/page/item/button/UrlButton.h"

#include "DTO/text/DTOTextDictionaryLang.h"
#include "DTO/util/PMUtil.h"
#include "Viewer/pm/book/ProductManager.h"
#include "Viewer/pm/book/page/BasePage.h"
#include "platform/android/Analytics.h"
#include "platform/android/PlatformSpecifics.h"
#include "utility/Clock.h"

namespace pagemoor {

bool UrlButton::pageitemOnTouchBegan(Point point) {
    touchBegan = kiv::util::Clock::seconds();
    return BaseButton::pageitemOnTouchBegan(point);
}

// Only a button with a time lock and no parent gate can be locked. Both times are whole seconds
// and the comparison is strict: with 3 to unlock, a difference of 3 is still locked and 4 is open.
bool UrlButton::isLocked() const {
    auto description = getDTOAs<DTOUrlButton>();
    return description->getUseTimeLock() && description->getParentGateId().empty() &&
           !(float(kiv::util::Clock::seconds() - touchBegan) > description->getTimeToUnlock());
}

void UrlButton::onButtonPressed() { isLocked() ? openingFailed() : onSuccess(); }

void UrlButton::openingFailed() {
    auto messages = ProductManager::sharedInstance().getTextDictionaryLang();
    PMUtil::messageBox(messages->getBOOKSHELF_LOCKED_MESSAGE(), messages->getBOOKSHELF_LOCKED_TITLE());
}

void UrlButton::onSuccess() {
    logButtonPressedEvent();
    PlatformSpecifics::openUrl(getDTOAs<DTOUrlButton>()->getUrl());
}

void UrlButton::logButtonPressedEvent() {
    // An event name of the button's own replaces the general event and all its details.
    if (!getEventName().empty()) return FlurryAnalytics::logEvent(getEventName(), false);
    auto& manager = ProductManager::sharedInstance();
    auto* page = manager.getCurrentPage();
    FlurryAnalytics::logEvent("url_button",
                              {{"app", manager.productName},
                               {"page_name", page ? page->getPageId() : std::string()},
                               {"page_number", std::to_string(manager.getCurrentPageIndex())},
                               {"url", getDTOAs<DTOUrlButton>()->getUrl()}},
                              false);
}

} // namespace pagemoor
