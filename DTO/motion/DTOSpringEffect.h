#pragma once

#include "DTO/motion/DTODrag.h"

namespace pagemoor {

/// Lets the reader drag the item, which swings back to its position when the finger is lifted.
class DTOSpringEffect : public DTODrag {
    RECORD(DTOSpringEffect, DTODrag, "Spring Effect")
    FIELD(float, Frequency, "Frequency", 4) ///< oscillations per second
    FIELD(float, Damping, "Damping", 0.5f)  ///< the fraction of its amplitude that each swing loses
    FIELD(float, ShakeRadiusOnTouch, "Shake Radius On Touch")
    FIELD(std::string, SpringSoundEffect, "Spring Sound Effect")
    FIELD(float, AvailableTime, "Available Time", 9999) ///< without effect
    FIELD(float, PeriodToRun, "Period To Run", 1)       ///< without effect
    FIELD(bool, DoNotDrag, "Do Not Drag")               ///< without effect

public:
    const char* getTypeDescription() const override { return "Spring Effect"; }
};

} // namespace pagemoor
