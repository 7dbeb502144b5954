#pragma once

#include "engine/scene/Node.h"

#include <span>
#include <string>

namespace pagemoor {

/// Functions whose results or effects depend on the platform.
class PlatformSpecifics {
public:
    // --- The device
    static std::string getDevice();
    static std::string getManufacturer();
    /// Returns a country code, for example "us".
    static std::string getCurrentLocation();
    /// Returns whether the screen is smaller than seven inches.
    static bool isIphone();
    static bool isIphone5() { return false; }
    static std::string getBundleId() { return {}; }

    // --- The app
    static void hideSplashScreen();
    static void showActivityIndicator();
    static void hideActivityIndicator();
    static void openUrl(const std::string& address);
    static void showDolbyEnabledAlert(const std::string& text);
    static void goToBackground();
    static void handleAppDidEnterBackground();
    /// Resumes the sounds. If `page` is not null, also notifies the Java side, but only in the next frame.
    static void handleAppDidEnterForeground(engine::Node* page);

    // --- Sound
    static void loadSoundEffect(const std::string& name);
    static void loadSoundEffect(std::span<const std::string> names);
    /// Returns true in every fifth frame, because the microphone level is not needed more often.
    static bool isToUpdateMicrophoneLevel(int frame) { return frame % 5 == 0; }

    // --- Camera
    static bool hasCamera();
};

} // namespace pagemoor
