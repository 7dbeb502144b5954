#pragma once

#include "DTO/util/PMEventController.h"

namespace pagemoor {

/// Handles the start and end of the app, its time in the background, and the back key.
class AppDelegate {
public:
    /// Opens the store front, which is the app's own book. If the app contains no book, an empty white scene
    /// is shown.
    void applicationDidFinishLaunching(EMode mode = EMode::Execution);
    /// Handles the back key. In the store, the key first closes an open popup. Otherwise it leads back to the
    /// previous page or book.
    static void keyBackClicked();
    void applicationWillTerminate();
    // --- Repeated calls have no effect
    void applicationDidEnterBackground();
    void applicationWillEnterForeground();
};

} // namespace pagemoor
