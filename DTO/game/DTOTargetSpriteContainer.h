#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// A game with moving targets. A target disappears when an item with the behaviour "Hero" touches it.
class DTOTargetSpriteContainer : public DTOPageItemContainer {
    RECORD(DTOTargetSpriteContainer, DTOPageItemContainer, "Target Sprite Container")
    LIST(DTOTargetSprite, TargetSprite, "Target Sprite")
    /// The seconds after which a target may change its direction at random. A target that moves to the left
    /// still moves to the left afterwards. With -1, this never happens.
    FIELD(float, DeltaTimeToMoveSprite, "Delta Time To Move Sprite", 0.2f)
    /// The seconds between two changes that may also turn a target from left to right, or from right to left.
    /// With -1, this never happens.
    FIELD(float, DeltaTimeToChangeDirection, "Delta Time To Change Direction", 4)
    FIELD(float, Velocity, "Velocity", 0.4f)
    FIELD(Points, TargetPositions, "Target Positions")
    FIELD(bool, EnableRandom, "Enable Random") ///< whether the targets get random "Target Positions"
    ID_OF(DTOAction, ActionWhenGameIsFinished, "Action When Game Is Finished")
};

} // namespace pagemoor
