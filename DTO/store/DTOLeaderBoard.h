#pragma once

#include "DTO/text/DTOText.h"

namespace pagemoor {

/// A list of the best scores, which the program does not support.
///
/// Compatibility: existing books contain items of this class. They behave like a plain text, and their own
/// keys have no effect.
class DTOLeaderBoard : public DTOText {
    RECORD(DTOLeaderBoard, DTOText, "LeaderBoard")
    FIELD(bool, OnlyFriends, "Only Friends")
    FIELD(int, MaxRows, "Max Rows")
    FIELD(std::string, LeaderBoardId, "LeaderBoard Id")
    FIELD(int, NameOffsetY, "Name Offset Y")
    FIELD(int, ScoreOffsetY, "Score Offset Y")
    FIELD(int, OffsetColumn1, "Offset Column 1")
    FIELD(int, OffsetColumn2, "Offset Column 2")
    FIELD(bool, OnlySelfScore, "Only Self Score")
    FIELD(int, MaxDigitsNameDisplay, "Max Digits Name Display", 9)
    FIELD(std::string, ActionOnRequestToServer, "On request to server")
    FIELD(std::string, OnErrorGettingResponseFromServer, "On Error getting Response from Server")
    FIELD(std::string, OnSuccessGettingResponseFromServer, "On Success getting Response from Server")
    FIELD(std::string, ActionOnUserNotAuthenticated, "On User not Authenticated")
};

} // namespace pagemoor
