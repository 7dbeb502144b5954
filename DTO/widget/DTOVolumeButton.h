#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

/// The knob of a volume control.
class DTOVolumeButton : public DTOSprite {
    RECORD(DTOVolumeButton, DTOSprite, "Volume Button")
    FIELD(float, LowXLimit, "Low X Limit", 10000)
    FIELD(float, LowYLimit, "Low Y Limit", 10000)
    FIELD(float, HighXLimit, "High X Limit", 10000)
    FIELD(float, HighYLimit, "High Y Limit", 10000)
    FIELD(float, InitialVolumeSlider, "Initial Volume Slider", 1)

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
