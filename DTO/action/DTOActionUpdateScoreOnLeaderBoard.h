#pragma once

#include "DTO/action/DTOAction.h"

namespace pagemoor {

/// Compatibility: existing books contain this action. It has no effect.
class DTOActionUpdateScoreOnLeaderBoard : public DTOAction {
    RECORD(DTOActionUpdateScoreOnLeaderBoard, DTOAction, "Update LeaderBoard Score")
    FIELD(std::string, LeaderBoardId, "LeaderBoard Id")
    FIELD(std::string, VariableNew, "Variable New")
};

} // namespace pagemoor
