#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// A piano that teaches a song. The next key of the song lights up until the reader presses it.
class DTOPiano : public DTOPageItemContainer {
    RECORD(DTOPiano, DTOPageItemContainer, "Piano")
    FIELD(float, LightUpDuration, "Light Up Duration", 0.5f)
    FIELD(float, LightOutDuration, "Light Out Duration", 0.5f)
    ACTION_ID(OnFinishSong, "On Finish Song")
    OWNED(DTOPianoSong, PianoSong, "Piano Song")
};

} // namespace pagemoor
