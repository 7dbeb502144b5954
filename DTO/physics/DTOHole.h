#pragma once

#include "DTO/physics/DTOImmaterialBody.h"

namespace pagemoor {

/// A hole that bodies sink into.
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
