#pragma once

#include "DTO/util/BookFolder.h"
#include "engine/Sprite.h"

namespace pagemoor {

/// Finds the files and pictures that a book names.
class PMResourceManager {
public:
    static std::string fullPathFromRelativePath(const std::string& name) { return bookPath(name); }
    /// A picture of a loaded sheet, else of a file. Null when there is neither.
    static kiv::util::Ptr<engine::Sprite> spriteFromFileOrSpriteSheet(const std::string& name);
};

} // namespace pagemoor
