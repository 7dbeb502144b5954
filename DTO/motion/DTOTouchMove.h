#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// The base class of the effects that a finger has on an item while it touches the item.
class DTOTouchMove : public DTO {
    RECORD(DTOTouchMove, DTO, "On Touch Move")
    /// One of these sounds is played when the finger is lifted. The classes "Animate While Touched", "Paint",
    /// "Color By Line Paint", "Connect Dots", "Maze By Line", "Scroll" and "Spring Effect" do not play them.
    FIELD(Strings, SoundsDictionaryENUS, "Touch Ended Sounds ENUS")
    FIELD(Strings, SoundsDictionaryESMX, "Touch Ended Sounds ESMX")
    FIELD(Strings, SoundsDictionaryPTBR, "Touch Ended Sounds PTBR")
    FIELD(Strings, SoundsDictionaryENUK, "Touch Ended Sounds ENUK")
    FIELD(std::string, SoundEffect, "Sound Effect")
    FIELD(float, SoundVolume, "Sound Volume", 1)
    /// The minimum time between two sounds, in microseconds.
    FIELD(int, TimeInterval, "Time Interval", 100000)

public:
    /// Returns the name that authoring tools show for this class.
    virtual const char* getTypeDescription() const { return ""; }
};

} // namespace pagemoor
