#pragma once

#include "DTO/physics/DTOImmaterialBody.h"

namespace pagemoor {

/// A hole. A body that touches the hole disappears in it, and comes out of the item "Sender Hole".
class DTOHole : public DTOImmaterialBody {
    RECORD(DTOHole, DTOImmaterialBody, "Hole")
    ID_OF(DTOPageItem, SenderHole, "Sender Hole")
    FIELD(float, LowDepth, "Low Depth", 1)
    FIELD(std::string, SoundEffect, "Sound Effect")
    FIELD(std::string, HoleOpenedSoundEffect, "Hole Opened Sound Effect")
    ACTION_ID(ActionWhenReturnToBegin, "Action When Return To Begin")
    ID_OF(DTOPageItem, HoleOpenedEffectID, "Hole Opened Effect Id")
};

} // namespace pagemoor
