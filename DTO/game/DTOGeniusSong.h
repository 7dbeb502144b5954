#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// The random melody of a genius game.
class DTOGeniusSong : public DTO {
    RECORD(DTOGeniusSong, DTO, "Genius Song")
    FIELD(int, NumberOfSequences, "Number Of Aleatory Notes")
    /// The time between two notes. If it is 0, all notes are played at once.
    FIELD(float, DelayToAleatoryNotes, "Delay to Aleatory Notes")
    FIELD(bool, AllowRepeatingNotes, "Allow Repeating Notes", true)
};

} // namespace pagemoor
