#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

class DTOGeniusSong : public DTO {
    RECORD(DTOGeniusSong, DTO, "Genius Song")
    FIELD(int, NumberOfSequences, "Number Of Aleatory Notes")
    FIELD(float, DelayToAleatoryNotes, "Delay to Aleatory Notes") ///< between two notes; 0 plays all at once
    FIELD(bool, AllowRepeatingNotes, "Allow Repeating Notes", true)
};

} // namespace pagemoor
