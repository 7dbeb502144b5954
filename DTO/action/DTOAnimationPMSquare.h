#pragma once

#include "DTO/action/DTOActionAnimation.h"

namespace pagemoor {

/// Plays an animation whose images are divided into squares (see `DTOSpriteSquares`).
class DTOAnimationPMSquare : public DTOActionAnimation {
    RECORD(DTOAnimationPMSquare, DTOActionAnimation, "Animation PMSquare")
    /// The path of a file that lists the images of each square. It replaces "Frame Name Format".
    FIELD(std::string, FilePMSquare, "File PMSquare")
    FIELD(bool, UseSpriteSheets, "Use SpriteSheets", true)
    /// The positions in "File PMSquare" are multiplied by this value. It should be the same as in the item.
    FIELD(float, ScaleToLoad, "Scale To Load", 0.5f)
    FIELD(std::string, SpriteFolder, "Sprite Folder")
};

} // namespace pagemoor
