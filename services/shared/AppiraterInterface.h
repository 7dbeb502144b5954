#pragma once

#include "platform/android/jni/StoreJni.h"

namespace pagemoor {

/// Where readers rate the app.
class AppiraterInterface {
public:
    static AppiraterInterface& sharedInstance() {
        static AppiraterInterface rating;
        return rating;
    }
    /// Opens the store's page for it.
    void okToRate() { rateAppJni(); }
};

} // namespace pagemoor
