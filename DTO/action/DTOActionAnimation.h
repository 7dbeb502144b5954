#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Plays pictures numbered by a name format, one after another.
class DTOActionAnimation : public DTOAction {
    RECORD(DTOActionAnimation, DTOAction, "Animation")
    FIELD(std::string, ImagesNameFormat, "Frame Name Format")
    FIELD(float, FrameDelay, "Frame Delay", 0.3f) ///< for each picture
    FIELD(bool, RestoreOriginalFrame, "Restore Original Frame", true)
    FIELD(bool, InverseAnimation, "Inversible")
    NEEDS("Frame Name Format")
};

} // namespace pagemoor
