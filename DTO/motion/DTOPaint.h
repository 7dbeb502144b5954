#pragma once

#include "DTO/motion/DTOTouchMove.h"

namespace pagemoor {

/// Lets the reader paint on the item, which must be a "Sprite" with "Has Mutable Texture" 1.
class DTOPaint : public DTOTouchMove {
    RECORD(DTOPaint, DTOTouchMove, "Paint")
    FIELD(bool, PaintCircleEnabled, "Paint Circle Enabled", true) ///< with 0, the brush is a square
    /// If this value is above 1, the brush consists of rings with this distance in pixels. Otherwise, the
    /// brush is a filled circle.
    FIELD(float, CirclePrecision, "Circle Precision", 1)
    FIELD(Color4, PaintColor, "Paint Color", 0, 0, 0, 0)
    FIELD(float, Radius, "Radius", 45)
    /// The number of painted pixels after which "Action On Color" runs. Each ring of the brush counts as 15
    /// pixels. This key has no effect if "Paint Circle Enabled" is 0.
    FIELD(int, PixelsToTriggerAction, "Pixels to Trigger Action", -1)
    ACTION_ID(ActionOnColor, "Action On Color")
    FIELD(bool, PaintAllAfterFinished, "Paint All After Finished")

public:
    const char* getTypeDescription() const override { return "Paint"; }
};

} // namespace pagemoor
