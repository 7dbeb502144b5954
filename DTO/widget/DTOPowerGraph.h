#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// A row of bars that shows a level, such as the volume of a recording or the progress of a download.
class DTOPowerGraph : public DTOPageItem {
    RECORD(DTOPowerGraph, DTOPageItem, "Progress Bar")
    FIELD(float, MinValue, "Min Value")
    FIELD(float, MaxValue, "Max Value", 100)
    FIELD(int, BarsPadding, "Bars Padding", 5)
    FIELD(int, NumberOfBars, "Number of Bars", 10)
    FIELD(int, Width, "Width", 200)
    FIELD(int, Height, "Height", 90)
    FIELD(Color3, DefaultColor, "Default Color")
    FIELD(Color3, ActiveColor, "Active Color", 0, 255, 0)

public:
    void calculateShape() override {
        writeCalculatedShape(nullptr, getWidth(), getHeight(), false, 0, 0);
        setDirty();
    }
};

} // namespace pagemoor
