#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

class DTOTargetSprite : public DTOSprite {
    RECORD(DTOTargetSprite, DTOSprite, "Target Sprite")
    /// The direction in which the figure in the image looks: "Right" or "Left". The target begins to move in
    /// this direction.
    FIELD(std::string, Direction, "Direction", "Right")
    ID_OF(DTOAction, ActionWhenTargetIsDestroyed, "Action When Target Is Destroyed")
    /// An effect that is visible for 0.1 seconds when the target is hit.
    OWNED(DTOParticles, TargetParticles, "Particles")
};

} // namespace pagemoor
