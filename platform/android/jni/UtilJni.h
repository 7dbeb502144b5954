#pragma once

#include "platform/android/JavaClass.h"

/// Calls to the Java side for the device, dialogs and the state of the app.
namespace pagemoor {

inline constexpr JavaClass utilJava{"org/pagemoor/lib/PMHelper", "libPMUtilJni"};

inline std::string getVersionStringJni() { return utilJava.call<std::string>("getVersionString"); }
inline std::string getStoreURLPreffixJni() { return utilJava.call<std::string>("getStoreURLPreffix"); }
inline void showUncancelableDialogJni(const std::string& title, const std::string& message) {
    utilJava.call("showUncancelableDialog", title, message);
}
inline void hideSplashScreenJni() { utilJava.call("hideSplashScreen"); }
inline void openEmailActivityJni() { utilJava.call("openEmailActivity"); }
inline bool isLessThan7InchesJni() { return utilJava.call<bool>("isLessThan7Inches"); }
inline void handleAppDidEnterBackgroundJni() { utilJava.call("handleAppDidEnterBackground"); }
inline void handleAppDidEnterForegroundJni() { utilJava.call("handleAppDidEnterForeground"); }
inline void goToBackgroundJni() { utilJava.call("goToBackground"); }
inline void setLockOrientationJni(bool lock) { utilJava.call("setLockOrientation", lock); }
inline std::string getDeviceJni() { return utilJava.call<std::string>("getDevice"); }
inline std::string getManufacturerJni() { return utilJava.call<std::string>("getManufacturer"); }
inline std::string getCurrentLocationJni() { return utilJava.call<std::string>("getCurrentLocation"); }
inline void showDolbyEnabledAlertJni(const std::string& text) {
    utilJava.call("showDolbyEnabledAlert", text);
}
inline void showChartboosInterstitialJni() { utilJava.call("showInterstitial"); }
/// Reports to the usage statistics which screen the reader has opened.
inline void recordScreenJni(const std::string& name) { utilJava.call("recordScreen", name); }

// --- Calls of the engine
inline void showDialogJni(const std::string& title, const std::string& message) {
    utilJava.call("showDialog", title, message);
}
/// Opens a dialog for typing a text. The Java side returns the text with `nativeSetEditTextDialogResult`.
/// `Text` is a string or a `Secret`.
template <class Text>
void showEditTextDialogJni(const std::string& title, const Text& text, int inputMode, int inputFlags,
                           int returnType, int maxLength) {
    utilJava.call("showEditTextDialog", title, text, inputMode, inputFlags, returnType, maxLength, 0.0f, 0.0f,
                  0.0f, 0.0f, 0.0f);
}
inline void terminateProcessJni() { utilJava.call("terminateProcess"); }
inline std::string getPackageNameJni() { return utilJava.call<std::string>("getPackageName"); }
inline std::string getCurrentLanguageJni() { return utilJava.call<std::string>("getCurrentLanguage"); }
inline void enableAccelerometerJni() { utilJava.call("enableAccelerometer"); }
inline void setAccelerometerIntervalJni(int interval) { utilJava.call("setAccelerometerInterval", interval); }
inline void disableAccelerometerJni() { utilJava.call("disableAccelerometer"); }

} // namespace pagemoor
