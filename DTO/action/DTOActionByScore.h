#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// A rule of a "PMScore" item. When the score changes, the first rule with a "Score" equal to or higher than
/// the new score runs its action. The other rules have no effect.
class DTOActionByScore : public DTO {
    RECORD(DTOActionByScore, DTO, "Action By Score")
    FIELD(int, Score, "Score")
    ACTION_ID(Action, "Action")
    FIELD(std::string, Operator, "Operator", "<") ///< without effect
};

} // namespace pagemoor
