#include "platform/android/PlatformSpecifics.h"

#include "platform/android/CameraController.h"
#include "platform/android/PMAudioManager.h"
#include "platform/android/jni/AudioJni.h"
#include "platform/android/jni/UtilJni.h"
#include "utility/Log.h"

namespace pagemoor {

std::string PlatformSpecifics::getDevice() { return getDeviceJni(); }
std::string PlatformSpecifics::getManufacturer() { return getManufacturerJni(); }
std::string PlatformSpecifics::getCurrentLocation() { return getCurrentLocationJni(); }
bool PlatformSpecifics::isIphone() { return isLessThan7InchesJni(); }

void PlatformSpecifics::hideSplashScreen() { hideSplashScreenJni(); }
void PlatformSpecifics::showActivityIndicator() { showActivityIndicatorJni(); }
void PlatformSpecifics::hideActivityIndicator() { hideActivityIndicatorJni(); }
void PlatformSpecifics::openUrl(const std::string& address) {
    if (address.empty())
        return kiv::util::log::Log::WriteError(
            "No web page can be opened, because the key \"Url\" is missing");
    openUrlJni(address);
}
void PlatformSpecifics::showDolbyEnabledAlert(const std::string& text) { showDolbyEnabledAlertJni(text); }
void PlatformSpecifics::goToBackground() { goToBackgroundJni(); }

void PlatformSpecifics::handleAppDidEnterBackground() {
    auto& audio = PMAudioManager::sharedInstance();
    for (auto* channel : {&audio.music, &audio.narration, &audio.effects}) channel->pauseForAppBackground();
    handleAppDidEnterBackgroundJni();
}

void PlatformSpecifics::handleAppDidEnterForeground(engine::Node* page) {
    auto& audio = PMAudioManager::sharedInstance();
    for (auto* channel : {&audio.music, &audio.narration, &audio.effects}) channel->resumeFromAppBackground();
    if (page) page->scheduleOnce("appDidEnterForeground", 0, [](float) { handleAppDidEnterForegroundJni(); });
}

void PlatformSpecifics::loadSoundEffect(const std::string& name) {
    PMAudioManager::sharedInstance().effects.load(name);
}
void PlatformSpecifics::loadSoundEffect(std::span<const std::string> names) {
    PMAudioManager::sharedInstance().effects.load(names);
}

bool PlatformSpecifics::hasCamera() { return CameraController::sharedInstance().hasCamera(); }

} // namespace pagemoor
