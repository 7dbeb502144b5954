#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

/// The knob of a volume control. It moves on a track. To keep the control at the edge of the screen, set the
/// "Bleeding Offset X" of the whole "Volume Control".
class DTOVolumeButton : public DTOSprite {
    RECORD(DTOVolumeButton, DTOSprite, "Volume Button")
    /// The area in which the knob moves. 10000 stands for no limit.
    FIELD(float, LowXLimit, "Low X Limit", 10000)
    FIELD(float, LowYLimit, "Low Y Limit", 10000)
    FIELD(float, HighXLimit, "High X Limit", 10000)
    FIELD(float, HighYLimit, "High Y Limit", 10000)
    NEEDS("Low X Limit")
    NEEDS("High X Limit")
    FIELD(float, InitialVolumeSlider, "Initial Volume Slider", 1)

public:
    /// The next two functions also change the area in which the knob moves. The knob can then move to the
    /// right of its new position, but not to the left, up or down.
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
