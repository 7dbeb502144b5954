#pragma once

#include "Viewer/item/PageItem.h"

namespace pagemoor {

/// Silences what plays in a popup or a tool bar when that closes over it, also what had begun before that was
/// open, and what follows it there. What is started from outside is heard all the same, and a block that
/// hides lets it go on.
class Curtain {
public:
    void onBegin() { raised = false; }
    /// Asked in every frame.
    bool falls(const PageItem& item) {
        return std::exchange(raised, !item.isPutAway()) && !raised && item.isOnOpenStage();
    }

    /// For what is about to start something there, now or after a delay: it may come from outside.
    static void lift(const PageItem& item);
    /// What begins there is not heard.
    static bool isDown(const PageItem& item);

private:
    bool raised = false;
};

} // namespace pagemoor
