#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// The song of a piano. It consists either of random notes or of the notes in "Notes Sequence".
class DTOPianoSong : public DTO {
    RECORD(DTOPianoSong, DTO, "Piano Song")
    FIELD(bool, GenerateAleatorySongs, "Generate Aleatory Song")
    FIELD(int, NumberOfSequences, "Number Of Aleatory Notes")
    FIELD(int, MaximumIndex, "Maximum Index")
    FIELD(float, DelayToAleatoryNotes, "Delay to Aleatory Notes", 0.15f) ///< rounded down to whole seconds
    FIELD(Ints, NotesSequenc, "Notes Sequence")
    FIELD(Floats, NotesTimeIntervals, "Notes Time Intervals")
};

} // namespace pagemoor
