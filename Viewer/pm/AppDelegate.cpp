/*
 * Passes the life-cycle events of the app on to the director, the audio manager and the product
 * manager. At launch, the back key gets its handler and the monitor is created before the book
 * file is opened; the product manager runs last, once the mode has been announced. Going to the
 * background and coming back mirror each other: animation first, then sound, then the product
 * manager.
 */
#include "Viewer/pm/AppDelegate.h"

#include "Viewer/pm/book/PageStack.h"
#include "Viewer/pm/book/ProductManager.h"
#include "Viewer/pm/book/ProductMonitor.h"
#include "Viewer/pm/util/FileManager.h"
#include "engine/Director.h"
#include "platform/android/PMAudioManager.h"
#include "utility/PMEventController.h"

namespace pagemoor {

void AppDelegate::applicationDidFinishLaunching() {
    auto& director = engine::Director::shared();
    director.setAnimationInterval(1.0 / 60);
    director.setBackKeyHandler([] { PageStack::sharedInstance().keyBackClicked(); });
    ProductMonitor::Get(); // it must be there to hear of the book
    FileManager::SharedInstance().openFile("book.plist");
    PMEventController::EmitModeChanged(EMode::Execution);
    ProductManager::sharedInstance().run();
}

void AppDelegate::applicationWillTerminate() { ProductManager::sharedInstance().end(); }

void AppDelegate::applicationDidEnterBackground() {
    engine::Director::shared().stopAnimation();
    PMAudioManager::sharedInstance().pause();
    ProductManager::sharedInstance().handleAppDidEnterBackground();
}

void AppDelegate::applicationWillEnterForeground() {
    engine::Director::shared().startAnimation();
    PMAudioManager::sharedInstance().resume();
    ProductManager::sharedInstance().handleAppDidEnterForeground();
}

} // namespace pagemoor
