#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// Base of what an item does under a finger that moves.
class DTOTouchMove : public DTO {
    RECORD(DTOTouchMove, DTO, "On Touch Move")
    FIELD(Strings, SoundsDictionaryENUS, "Touch Ended Sounds ENUS")
    FIELD(Strings, SoundsDictionaryESMX, "Touch Ended Sounds ESMX")
    FIELD(Strings, SoundsDictionaryPTBR, "Touch Ended Sounds PTBR")
    FIELD(Strings, SoundsDictionaryENUK, "Touch Ended Sounds ENUK")
    FIELD(std::string, SoundEffect, "Sound Effect")
    FIELD(float, SoundVolume, "Sound Volume", 1)
    FIELD(int, TimeInterval, "Time Interval", 100000) ///< microseconds between two sounds

public:
    /// What page designers call the kind.
    virtual const char* getTypeDescription() const { return ""; }
};

} // namespace pagemoor
