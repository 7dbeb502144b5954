#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// The song of a piano. It consists either of random notes or of the notes in "Notes Sequence".
class DTOPianoSong : public DTO {
    RECORD(DTOPianoSong, DTO, "Piano Song")
    FIELD(bool, GenerateAleatorySongs, "Generate Aleatory Song")
    FIELD(int, NumberOfSequences, "Number Of Aleatory Notes")
    FIELD(int, MaximumIndex, "Maximum Index") ///< the "Note Index" of random notes is below this value
    /// The value is rounded down to whole seconds. The default therefore means that there is no delay between
    /// the notes.
    FIELD(float, DelayToAleatoryNotes, "Delay to Aleatory Notes", 0.15f)
    FIELD(Ints, NotesSequenc, "Notes Sequence")
    FIELD(Floats, NotesTimeIntervals, "Notes Time Intervals")
};

} // namespace pagemoor
