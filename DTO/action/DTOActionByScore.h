#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// An action to run once the score compares so with a number.
class DTOActionByScore : public DTO {
    RECORD(DTOActionByScore, DTO, "Action By Score")
    FIELD(int, Score, "Score")
    ACTION_ID(Action, "Action")
    FIELD(std::string, Operator, "Operator", "<") ///< without effect
};

} // namespace pagemoor
