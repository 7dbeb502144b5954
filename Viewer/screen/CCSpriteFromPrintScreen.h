#pragma once

#include "engine/scene/Sprite.h"

namespace pagemoor {

/// Creates a sprite with a screenshot. The sprite covers the screen exactly.
class CCSpriteFromPrintScreen {
public:
    /// Returns null if nothing was drawn yet.
    static engine::Ptr<engine::Sprite> create();
};

} // namespace pagemoor
