#pragma once

#include "DTO/item/DTOSprite.h"

namespace pagemoor {

/// An image that contains two similar pictures. The reader touches the differences between them.
class DTOSevenDifferencesGame : public DTOSprite {
    RECORD(DTOSevenDifferencesGame, DTOSprite, "Seven Differences Game")
    LIST(DTOSevenDifferencesMarker, Markers, "Markers")
    /// The positions of the differences in one of the two pictures. They are measured from the anchor point
    /// of the image, before the image is scaled.
    FIELD(Points, DifferenceSpots, "Difference Spots")
    /// The distance from each of the "Difference Spots" to the same spot in the other picture, in points of
    /// the page. The scale of the image does not change this distance.
    FIELD(int, DifferencesOffsetX, "Difference X Offset")
    FIELD(int, DifferencesOffsetY, "Difference Y Offset")
    FIELD(std::string, RightMark, "Right Mark")
    FIELD(std::string, WrongMark, "Wrong Mark")
    ACTION_ID(RightHitActionID, "Right Hit Action ID")
    ACTION_ID(WrongHitActionID, "Wrong Hit Action ID")
    /// The first part of an action id. When the reader finds a difference, the game appends the number of the
    /// difference and runs the action with this id. With "mark", the action for the first difference is
    /// "mark0".
    ACTION_ID(MarkerActionID, "Marker Action ID")
    ACTION_ID(WinningActionID, "Winning Action ID")
    FIELD(float, HitRadius, "Hit Radius")
    /// Which number is appended to "Marker Action ID". With 1, it is the index of the difference in
    /// "Difference Spots". With 0, it is the number of differences that the reader has found before.
    FIELD(bool, SequentialMarker, "Sequential Marker", true)
    /// Whether each difference keeps its "Right Mark". With 0, the mark disappears after a moment.
    FIELD(bool, UseStaticMarker, "Use Static Marker", true)
};

} // namespace pagemoor
