#pragma once

#include "engine/scene/Node.h"

#include <span>
#include <string>

namespace pagemoor {

/// Questions and orders whose answer differs from one platform to another.
class PlatformSpecifics {
public:
    // --- The device
    static std::string getDevice();
    static std::string getManufacturer();
    /// A country code, as "us".
    static std::string getCurrentLocation();
    /// A screen of less than seven inches.
    static bool isIphone();
    static bool isIphone5() { return false; }
    static std::string getBundleId() { return {}; }

    // --- The life of the app
    static void hideSplashScreen();
    static void showActivityIndicator();
    static void hideActivityIndicator();
    static void openUrl(const std::string& address);
    static void showDolbyEnabledAlert(const std::string& text);
    static void goToBackground();
    static void handleAppDidEnterBackground();
    /// The Java side hears of it in the next frame of the page; without a page not at all.
    static void handleAppDidEnterForeground(engine::Node* page);

    // --- Sound
    static void loadSoundEffect(const std::string& name);
    static void loadSoundEffect(std::span<const std::string> names);
    /// The level is asked for in every fifth frame.
    static bool isToUpdateMicrophoneLevel(int frame) { return frame % 5 == 0; }

    // --- Camera
    static bool hasCamera();
};

} // namespace pagemoor
