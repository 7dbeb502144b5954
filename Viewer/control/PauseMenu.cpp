#include "Viewer/control/PauseMenu.h"

#include "Viewer/book/ProductManager.h"
#include "platform/android/Analytics.h"

namespace pagemoor {

void PauseMenu::onButtonPressed() {
    scheduleOnce("returnToBookshelf", 0, [](float) {
        auto& manager = ProductManager::sharedInstance();
        FlurryAnalytics::logEvent("back_to_bookshelf", {{"app", manager.getBook()->getName()}}, false);
        manager.returnToBookshelf();
    });
}

} // namespace pagemoor
