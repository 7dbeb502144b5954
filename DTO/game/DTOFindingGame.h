#pragma once

#include "DTO/item/DTOPageItemContainer.h"

namespace pagemoor {

/// Things to find in the dark.
class DTOFindingGame : public DTOPageItemContainer {
    RECORD(DTOFindingGame, DTOPageItemContainer, "Finding Game")
    LIST(DTOFindingGameTarget, Targets, "Inner Targets")
    FIELD(Points, InnerPositions, "Inner Positions")
    ACTION_ID(ActionWhenGameIsFinished, "Action When Game Is Finished")
    FIELD(float, LowXLimit, "Low X Limit")
    FIELD(float, LowYLimit, "Low Y Limit")
    FIELD(float, HighXLimit, "High X Limit")
    FIELD(float, HighYLimit, "High Y Limit")
    OWNED(DTOFindingGameRegion, FindingGameRegion, "Region")
    FIELD(float, ToleranceRadius, "Tolerance Radius")
    FIELD(float, DeltaTimeToFindTarget, "Delta Time To Find Target")
};

} // namespace pagemoor
