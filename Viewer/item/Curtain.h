#pragma once

#include "Viewer/item/PageItem.h"

namespace pagemoor {

/// Silences what plays in a popup or a tool bar when that closes over it. It may have begun before that was
/// open, and a block that hides lets it go on.
class Curtain {
public:
    void onBegin() { raised = false; }
    /// Asked in every frame.
    bool falls(const PageItem& item) {
        return std::exchange(raised, !item.isPutAway()) && !raised && item.isOnOpenStage();
    }

private:
    bool raised = false;
};

} // namespace pagemoor
