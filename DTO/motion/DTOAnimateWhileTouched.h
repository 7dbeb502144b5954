#pragma once

#include "DTO/motion/DTOTouchMove.h"

namespace pagemoor {

/// Plays the images in "Frames Start" once when the item is touched, then "Frames Touched" repeatedly, and
/// "Frames Finish" after the touch.
class DTOAnimateWhileTouched : public DTOTouchMove {
    RECORD(DTOAnimateWhileTouched, DTOTouchMove, "Animate While Touched")
    FIELD(float, FrameDelay, "Frame Delay", 0.041666668f)
    /// The next three keys are name patterns. For example, "run_%02d.png" stands for the images "run_01.png",
    /// "run_02.png" and so on.
    FIELD(std::string, FramesStart, "Frames Start")
    FIELD(std::string, FramesTouched, "Frames Touched")
    FIELD(std::string, FramesFinish, "Frames Finish")
    /// The time between the end of the touch and the animation "Frames Finish".
    FIELD(float, AnimationDelay, "Animation Delay")
    NEEDS("Frames Start", "Frames Touched", "Frames Finish")
};

} // namespace pagemoor
