#include "Viewer/app/AppDelegate.h"

#include "DTO/util/BookPlace.h"
#include "Viewer/book/ProductManager.h"
#include "Viewer/book/ProductMonitor.h"
#include "engine/scene/Director.h"
#include "format/BrokerResolver.h"
#include "platform/android/PMAudioManager.h"
#include "services/usage/PMAnalytics.h"
#include "utility/Thread.h"

namespace pagemoor {

void AppDelegate::applicationDidFinishLaunching(EMode mode) {
    BookLog::shared();
    ProductMonitor::Get(); // it hears of the mode
    auto& manager = ProductManager::sharedInstance();
    auto& director = engine::Director::shared();
    director.setAnimationInterval(1.0 / 60);
    director.setBackKeyHandler([&manager] { manager.keyBackClicked(); });
    manager.start(BrokerResolver::Load("book.plist"));
    PMEventController::EmitModeChanged(mode);
    manager.run();
    kiv::thread::ThreadFactory::Registry(kiv::util::make<CPPThreadFactory>());
    PMAnalytics::sharedInstance().addNewSession();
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
