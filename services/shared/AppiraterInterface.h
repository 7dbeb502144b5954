#pragma once

#include "platform/android/jni/StoreJni.h"

namespace pagemoor {

/// Lets the reader rate the app.
class AppiraterInterface {
public:
    static AppiraterInterface& sharedInstance() {
        static AppiraterInterface rating;
        return rating;
    }
    /// Opens the page of the app in the store.
    void okToRate() { rateAppJni(); }
};

} // namespace pagemoor
