#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// A game in which the reader searches for hidden targets with a lens. In each game, the targets are
/// distributed at random over the "Inner Positions".
class DTOFindingGame : public DTOPageItemContainer {
    RECORD(DTOFindingGame, DTOPageItemContainer, "Finding Game")
    LIST(DTOFindingGameTarget, Targets, "Inner Targets")
    FIELD(Points, InnerPositions, "Inner Positions")
    ACTION_ID(ActionWhenGameIsFinished, "Action When Game Is Finished")
    /// The next four values limit the area in which the reader can move the lens.
    FIELD(float, LowXLimit, "Low X Limit")
    FIELD(float, LowYLimit, "Low Y Limit")
    FIELD(float, HighXLimit, "High X Limit")
    FIELD(float, HighYLimit, "High Y Limit")
    OWNED(DTOFindingGameRegion, FindingGameRegion, "Region")
    /// The radius of the circle in which the lens finds targets.
    FIELD(float, ToleranceRadius, "Tolerance Radius")
    /// How long the lens must stay on a target.
    FIELD(float, DeltaTimeToFindTarget, "Delta Time To Find Target")
};

} // namespace pagemoor
