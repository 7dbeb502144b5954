#pragma once

#include "engine/Node.h"

namespace pagemoor {

/// Whether a reader can see a game. In a closed popup nobody learns from a pointer or races against a clock.
inline bool isSeen(const engine::Node& game) {
    constexpr float smallest = 0.01f; // a closed popup is smaller
    for (const engine::Node* node = &game; node; node = node->getParent())
        if (!node->isVisible() || std::abs(node->getScale()) < smallest) return false;
    return true;
}

} // namespace pagemoor
