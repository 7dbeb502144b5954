#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// Keys to play on.
class DTOPiano : public DTOPageItemContainer {
    RECORD(DTOPiano, DTOPageItemContainer, "Piano")
    FIELD(float, LightUpDuration, "Light Up Duration", 0.5f)
    FIELD(float, LightOutDuration, "Light Out Duration", 0.5f)
    ACTION_ID(OnFinishSong, "On Finish Song")
    OWNED(DTOPianoSong, PianoSong, "Piano Song")
};

} // namespace pagemoor
