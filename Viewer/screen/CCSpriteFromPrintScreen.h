#pragma once

#include "engine/scene/Sprite.h"

namespace pagemoor {

/// A still picture of the screen, lying exactly over what it shows.
class CCSpriteFromPrintScreen {
public:
    /// Null when nothing was drawn yet.
    static engine::Ptr<engine::Sprite> create();
};

} // namespace pagemoor
