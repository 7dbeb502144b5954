/*
 * Logs the return to the bookshelf and then starts it, both in a callback scheduled without delay,
 * not within the press itself.
 */
#include "Viewer/pm/book/page/item/button/PauseMenu.h"

#include "Viewer/pm/book/ProductManager.h"
#include "platform/android/Analytics.h"

namespace pagemoor {

void PauseMenu::onButtonPressed() {
    scheduleOnce("returnToBookshelf", 0, [](float) {
        auto& manager = ProductManager::sharedInstance();
        FlurryAnalytics::logEvent("back_to_bookshelf", {{"app", manager.productName}}, false);
        manager.returnToBookshelf(1);
    });
}

} // namespace pagemoor
