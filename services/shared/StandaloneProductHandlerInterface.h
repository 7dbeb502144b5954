#pragma once

#include "platform/android/jni/StoreJni.h"

namespace pagemoor {

/// Functions for titles that are sold as separate apps. `id` is the in-app id of the title.
class StandaloneProductHandlerInterface {
public:
    static bool hasStandaloneAppInstalled(const std::string& id) { return hasStandaloneAppInstalledJNI(id); }
    static void openStandaloneApp(const std::string& id) { openStandaloneAppJNI(id); }
    static void openStoreUrl(const std::string& address) { openStoreUrlJNI(address); }
};

} // namespace pagemoor
