#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

/// Two pictures with differences to find.
class DTOSevenDifferencesGame : public DTOSprite {
    RECORD(DTOSevenDifferencesGame, DTOSprite, "Seven Differences Game")
    LIST(DTOSevenDifferencesMarker, Markers, "Markers")
    FIELD(Points, DifferenceSpots, "Difference Spots")
    FIELD(int, DifferencesOffsetX, "Difference X Offset")
    FIELD(int, DifferencesOffsetY, "Difference Y Offset")
    FIELD(std::string, RightMark, "Right Mark")
    FIELD(std::string, WrongMark, "Wrong Mark")
    ACTION_ID(RightHitActionID, "Right Hit Action ID")
    ACTION_ID(WrongHitActionID, "Wrong Hit Action ID")
    ACTION_ID(MarkerActionID, "Marker Action ID")
    ACTION_ID(WinningActionID, "Winning Action ID")
    FIELD(float, HitRadius, "Hit Radius")
    FIELD(bool, SequentialMarker, "Sequential Marker", true)
    FIELD(bool, UseStaticMarker, "Use Static Marker", true)
};

} // namespace pagemoor
