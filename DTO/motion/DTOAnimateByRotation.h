#pragma once

#include "DTO/motion/DTOTouchMove.h"

namespace pagemoor {

/// Shows the frames of an animation while a finger moves around a centre. One full rotation shows all frames.
class DTOAnimateByRotation : public DTOTouchMove {
    RECORD(DTOAnimateByRotation, DTOTouchMove, "Animate By Rotation")
    FIELD(std::string, FilePMSquare, "File PMSquare")
    /// x = 0 is the left edge of the widest supported screen. On a page with a width of 1024 points, this is
    /// 170 points to the left of the page.
    FIELD(int, RotationCenterX, "Rotation Center X")
    FIELD(int, RotationCenterY, "Rotation Center Y")
    /// Use the same value as in "Scale To Load" of the "Sprite PMSquare" that the finger touches.
    FIELD(float, ScaleToLoad, "Scale To Load", 0.5f)
    NEEDS("File PMSquare")
};

} // namespace pagemoor
