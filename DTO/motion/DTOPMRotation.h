#pragma once

#include "DTO/motion/DTOTouchMove.h"

namespace pagemoor {

/// Lets the reader rotate the item with a finger.
class DTOPMRotation : public DTOTouchMove {
    RECORD(DTOPMRotation, DTOTouchMove, "Rotation")
    FIELD(float, Damping, "Damping", 1.04f) ///< the speed is divided by this value 60 times per second
    /// x = 0 is the left edge of the widest supported screen. On a page with a width of 1024 points, this is
    /// 170 points to the left of the page.
    FIELD(float, RotationCenterX, "Rotation Center X")
    FIELD(float, RotationCenterY, "Rotation Center Y")
    FIELD(bool, UseAnchorPointAsRotationCenter, "Use Anchor Point As Rotation Center", true)
    FIELD(bool, EnableInertia, "Enable Inertia", true)
    FIELD(bool, InverseDirection, "Inverse Direction")
    /// An action that runs each time the finger passes the left side of the item while it moves around the
    /// centre. This key has no effect if "Enable Inertia" is 0.
    ID_OF(DTOAction, ActionOnRotate360o, "On Rotate 360o")

public:
    const char* getTypeDescription() const override { return "Rotation"; }
};

} // namespace pagemoor
