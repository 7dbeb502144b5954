#pragma once

#include "DTO/motion/DTOTouchMove.h"

namespace pagemoor {

/// Plays the images in "Frames Start" once when the item is touched, then "Frames Touched" repeatedly, and
/// "Frames Finish" after the touch.
class DTOAnimateWhileTouched : public DTOTouchMove {
    RECORD(DTOAnimateWhileTouched, DTOTouchMove, "Animate While Touched")
    FIELD(float, FrameDelay, "Frame Delay", 0.041666668f)
    FIELD(std::string, FramesStart, "Frames Start")
    FIELD(std::string, FramesTouched, "Frames Touched")
    FIELD(std::string, FramesFinish, "Frames Finish")
    FIELD(float, AnimationDelay, "Animation Delay")
    NEEDS("Frames Start", "Frames Touched", "Frames Finish")
};

} // namespace pagemoor
