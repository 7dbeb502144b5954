#pragma once

#include "DTO/motion/DTOTouchMove.h"

namespace pagemoor {

/// Steps through an animation as the item is turned.
class DTOAnimateByRotation : public DTOTouchMove {
    RECORD(DTOAnimateByRotation, DTOTouchMove, "Animate By Rotation")
    FIELD(std::string, FilePMSquare, "File PMSquare")
    FIELD(int, RotationCenterX, "Rotation Center X") ///< on the screen: 170 more than on the page
    FIELD(int, RotationCenterY, "Rotation Center Y")
    FIELD(float, ScaleToLoad, "Scale To Load", 0.5f)
    NEEDS("File PMSquare")
};

} // namespace pagemoor
