#pragma once

#include "DTO/util/PMEventController.h"

namespace pagemoor {

/// What the app does when it starts, goes and comes back.
class AppDelegate {
public:
    /// Opens the app's own book. Without one an empty white scene is shown.
    void applicationDidFinishLaunching(EMode mode = EMode::Execution);
    /// In the store it first closes what is open. Then the way back begins.
    static void keyBackClicked();
    void applicationWillTerminate();
    // --- Told twice, they count once
    void applicationDidEnterBackground();
    void applicationWillEnterForeground();
};

} // namespace pagemoor
