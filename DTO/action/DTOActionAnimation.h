#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Shows numbered images one after another. "Frame Name Format" is for example "walk_%d.png".
class DTOActionAnimation : public DTOAction {
    RECORD(DTOActionAnimation, DTOAction, "Animation")
    /// The numbers must begin with 1 and must have no gap.
    FIELD(std::string, ImagesNameFormat, "Frame Name Format")
    FIELD(float, FrameDelay, "Frame Delay", 0.3f) ///< the time for which each image is shown
    FIELD(bool, RestoreOriginalFrame, "Restore Original Frame", true)
    /// Whether the images are shown in reverse order.
    FIELD(bool, InverseAnimation, "Inversible")
    NEEDS("Frame Name Format")
};

} // namespace pagemoor
