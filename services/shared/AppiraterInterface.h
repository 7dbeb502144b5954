#pragma once

#include "platform/android/jni/StoreJni.h"

namespace pagemoor {

/// Lets the reader rate the app.
class AppiraterInterface {
public:
    static AppiraterInterface& sharedInstance() {
        static AppiraterInterface instance;
        return instance;
    }
    /// Opens the page of the app in the store.
    void okToRate() { rateAppJni(); }
};

} // namespace pagemoor
