#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Kept for books that have it; the viewer does nothing.
class DTOActionUpdateScoreOnLeaderBoard : public DTOAction {
    RECORD(DTOActionUpdateScoreOnLeaderBoard, DTOAction, "Update LeaderBoard Score")
    FIELD(std::string, LeaderBoardId, "LeaderBoard Id")
    FIELD(std::string, VariableNew, "Variable New")
};

} // namespace pagemoor
