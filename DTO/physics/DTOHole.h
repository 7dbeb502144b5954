#pragma once

#include "DTO/physics/DTOImmaterialBody.h"

namespace pagemoor {

/// A hole. A body disappears when its centre is in the hole, and comes out of the item "Sender Hole".
class DTOHole : public DTOImmaterialBody {
    RECORD(DTOHole, DTOImmaterialBody, "Hole")
    ID_OF(DTOPageItem, SenderHole, "Sender Hole")
    FIELD(float, LowDepth, "Low Depth", 1) ///< the "Depth" of a body while it is in the hole
    FIELD(std::string, SoundEffect, "Sound Effect")
    /// The sound that is played when the item "Hole Opened Effect Id" appears.
    FIELD(std::string, HoleOpenedSoundEffect, "Hole Opened Sound Effect")
    /// The action that runs when a body falls into the hole.
    ACTION_ID(ActionWhenReturnToBegin, "Action When Return To Begin")
    /// An item that appears for a moment where the body comes out. It only appears if "Action When Return To
    /// Begin" is empty. Give this item the "Scale X" and "Scale Y" 0. Otherwise it is visible from the start.
    ID_OF(DTOPageItem, HoleOpenedEffectID, "Hole Opened Effect Id")
};

} // namespace pagemoor
