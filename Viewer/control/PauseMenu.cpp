#include "Viewer/control/PauseMenu.h"

#include "Viewer/book/Page.h"
#include "Viewer/book/ProductManager.h"
#include "platform/android/Analytics.h"

namespace pagemoor {

void PauseMenu::onButtonPressed() {
    // The timer belongs to the page, because a paused button cannot run timers.
    getPage().scheduleOnce("returnToBookshelf", 0, [](float) {
        auto& manager = ProductManager::sharedInstance();
        FlurryAnalytics::logEvent("back_to_bookshelf", {{"app", manager.getBook()->getName()}}, false);
        manager.returnToBookshelf();
    });
}

} // namespace pagemoor
