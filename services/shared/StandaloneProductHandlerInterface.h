#pragma once

#include "platform/android/jni/StoreJni.h"

namespace pagemoor {

/// Titles that are sold as apps of their own, by the in-app ids that they have here.
class StandaloneProductHandlerInterface {
public:
    static bool hasStandaloneAppInstalled(const std::string& id) { return hasStandaloneAppInstalledJNI(id); }
    static void openStandaloneApp(const std::string& id) { openStandaloneAppJNI(id); }
    static void openStoreUrl(const std::string& address) { openStoreUrlJNI(address); }
};

} // namespace pagemoor
