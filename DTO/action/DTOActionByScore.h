#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// Of several the first runs that the score has not left behind: with 2 and 4 that of 2 already at 1.
class DTOActionByScore : public DTO {
    RECORD(DTOActionByScore, DTO, "Action By Score")
    FIELD(int, Score, "Score")
    ACTION_ID(Action, "Action")
    FIELD(std::string, Operator, "Operator", "<") ///< without effect
};

} // namespace pagemoor
