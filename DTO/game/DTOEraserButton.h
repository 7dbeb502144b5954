#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

/// An eraser that the reader drags across the picture.
class DTOEraserButton : public DTOSprite {
    RECORD(DTOEraserButton, DTOSprite, "Eraser")
    /// The area in which the eraser moves. 10000 stands for no limit. A missing key has the value 0.
    FIELD(float, LowXLimit, "Low X Limit")
    FIELD(float, LowYLimit, "Low Y Limit")
    FIELD(float, HighXLimit, "High X Limit")
    FIELD(float, HighYLimit, "High Y Limit")

public:
    /// Also sets the left limit, because the eraser starts at the left end of its track.
    void setPositionX(const int& x) override {
        if (x == getPositionX()) return;
        DTOSprite::setPositionX(x);
        setLowXLimit(float(x));
    }
    /// Also sets the lower and upper limits, so that the eraser only moves horizontally.
    void setPositionY(const int& y) override {
        if (y == getPositionY()) return;
        DTOSprite::setPositionY(y);
        setLowYLimit(float(y));
        setHighYLimit(float(y));
    }
};

} // namespace pagemoor
