#pragma once

#include "DTO/action/DTOActionAnimation.h"

namespace pagemoor {

class DTOAnimationPMSquare : public DTOActionAnimation {
    RECORD(DTOAnimationPMSquare, DTOActionAnimation, "Animation PMSquare")
    FIELD(std::string, FilePMSquare, "File PMSquare")
    FIELD(bool, UseSpriteSheets, "Use SpriteSheets", true)
    FIELD(float, ScaleToLoad, "Scale To Load", 0.5f)
    FIELD(std::string, SpriteFolder, "Sprite Folder")
};

} // namespace pagemoor
