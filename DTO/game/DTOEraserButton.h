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
    void setPositionX(const int& x) override {
        if (x == getPositionX()) return;
        DTOSprite::setPositionX(x);
        setLowXLimit(float(x));
    }
    void setPositionY(const int& y) override {
        if (y == getPositionY()) return;
        DTOSprite::setPositionY(y);
        setLowYLimit(float(y));
        setHighYLimit(float(y));
    }
};

} // namespace pagemoor
