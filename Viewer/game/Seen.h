#pragma once

#include "Viewer/popup/PMPopup.h"

namespace pagemoor {

/// Whether a reader can see a game. In a closed popup nobody learns from a pointer or races against a clock.
inline bool isSeen(const engine::Node& game) {
    for (const engine::Node* node = &game; node; node = node->getParent()) {
        if (!node->isVisible()) return false;
        if (auto* popup = dynamic_cast<const PMPopup*>(node); popup && !popup->isOpened()) return false;
    }
    return true;
}

} // namespace pagemoor
