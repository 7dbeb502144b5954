#pragma once

#include "DTO/item/DTOPageItem.h"

namespace pagemoor {

/// A rectangle filled with a medium such as water or air. Items with a "Physics Body With Thrust" float or
/// sink in it.
class DTOAmbient : public DTOPageItem {
    RECORD(DTOAmbient, DTOPageItem, "Ambient")
    FIELD(std::string, SoundOnEnter, "Sound On Enter")
    FIELD(float, SoundVolume, "Sound On Enter Volume", 1)
    FIELD(float, Density, "Density", 1)
    FIELD(int, Height, "Height", 768)
    FIELD(int, Width, "Width", 1024)
    FIELD(int, X, "X")
    FIELD(int, Y, "Y")
};

} // namespace pagemoor
