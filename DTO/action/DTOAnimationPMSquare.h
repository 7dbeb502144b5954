#pragma once

#include "DTO/action/DTOActionAnimation.h"

namespace pagemoor {

/// Plays an animation whose images are divided into squares (see `DTOSpriteSquares`).
class DTOAnimationPMSquare : public DTOActionAnimation {
    RECORD(DTOAnimationPMSquare, DTOActionAnimation, "Animation PMSquare")
    FIELD(std::string, FilePMSquare, "File PMSquare")
    FIELD(bool, UseSpriteSheets, "Use SpriteSheets", true)
    FIELD(float, ScaleToLoad, "Scale To Load", 0.5f)
    FIELD(std::string, SpriteFolder, "Sprite Folder")
};

} // namespace pagemoor
