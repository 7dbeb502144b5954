#pragma once

#include "DTO/action/DTOActionAnimation.h"

namespace pagemoor {

/// Plays an animation on a "Sprite PMSquare". The image of such an item is divided into squares, and each
/// square has its own sequence of frames.
class DTOAnimationPMSquare : public DTOActionAnimation {
    RECORD(DTOAnimationPMSquare, DTOActionAnimation, "Animation PMSquare")
    /// The path of a file that lists the images of each square. It replaces "Frame Name Format".
    FIELD(std::string, FilePMSquare, "File PMSquare")
    FIELD(bool, UseSpriteSheets, "Use SpriteSheets", true)
    /// Use the same value as in "Scale To Load" of the "Sprite PMSquare".
    FIELD(float, ScaleToLoad, "Scale To Load", 0.5f)
    FIELD(std::string, SpriteFolder, "Sprite Folder")
};

} // namespace pagemoor
