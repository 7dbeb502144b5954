#pragma once

#include "DTO/motion/DTOTouchMove.h"

namespace pagemoor {

class DTOPMRotation : public DTOTouchMove {
    RECORD(DTOPMRotation, DTOTouchMove, "Rotation")
    FIELD(float, Damping, "Damping", 1.04f)            ///< divides the speed 60 times a second
    FIELD(float, RotationCenterX, "Rotation Center X") ///< on the screen: 170 more than on the page
    FIELD(float, RotationCenterY, "Rotation Center Y")
    FIELD(bool, UseAnchorPointAsRotationCenter, "Use Anchor Point As Rotation Center", true)
    FIELD(bool, EnableInertia, "Enable Inertia", true)
    FIELD(bool, InverseDirection, "Inverse Direction")
    ID_OF(DTOAction, ActionOnRotate360o, "On Rotate 360o")

public:
    const char* getTypeDescription() const override { return "Rotation"; }
};

} // namespace pagemoor
