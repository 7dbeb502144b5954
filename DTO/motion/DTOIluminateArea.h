#pragma once

#include "DTO/motion/DTOTouchMove.h"

namespace pagemoor {

/// Paints circles on another sprite when the reader touches the item for the first time.
class DTOIluminateArea : public DTOTouchMove {
    RECORD(DTOIluminateArea, DTOTouchMove, "Iluminate")
    ID_OF(DTOPageItem, SpriteToPaintId, "Sprite to Paint Id")
    FIELD(Color4, PaintColor, "Paint Color", 0, 0, 0, 0)
    FIELD(float, FinalRadius, "Final Radius")
    FIELD(float, InitialRadiu, "Initial Radius")
    /// The number of circles between "Initial Radius" and "Final Radius".
    FIELD(int, NumberOfCycles, "Number Of Cycles")
    FIELD(int, PixelsToTriggerAction, "Pixels to Trigger Action") ///< without effect
    ACTION_ID(ActionOnColor, "Action On Color")                   ///< without effect
    /// The centre of the circles, in pixels of the other sprite's image. The origin is the lower left corner
    /// of the image.
    FIELD(int, X, "Position X to Paint")
    FIELD(int, Y, "Position Y to Paint")
    NEEDS("Sprite to Paint Id")
    NEEDS("Number Of Cycles")
};

} // namespace pagemoor
