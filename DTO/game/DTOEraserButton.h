#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

class DTOEraserButton : public DTOSprite {
    RECORD(DTOEraserButton, DTOSprite, "Eraser")
    FIELD(float, LowXLimit, "Low X Limit")
    FIELD(float, LowYLimit, "Low Y Limit")
    FIELD(float, HighXLimit, "High X Limit")
    FIELD(float, HighYLimit, "High Y Limit")

public:
    /// The track begins where the button is put, and stays at that height.
    void setPositionX(int x) {
        if (x == getPositionX()) return;
        DTOSprite::setPositionX(x);
        setLowXLimit(float(x));
    }
    void setPositionY(int y) {
        if (y == getPositionY()) return;
        DTOSprite::setPositionY(y);
        setLowYLimit(float(y));
        setHighYLimit(float(y));
    }
};

} // namespace pagemoor
