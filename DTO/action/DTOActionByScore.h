#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// A rule of a "PMScore" item, which shows the score of a game. When the score changes, the first rule whose
/// "Score" is equal to or higher than the new score runs its action. The other rules have no effect.
class DTOActionByScore : public DTO {
    RECORD(DTOActionByScore, DTO, "Action By Score")
    FIELD(int, Score, "Score")
    ACTION_ID(Action, "Action")
    FIELD(std::string, Operator, "Operator", "<") ///< without effect
};

} // namespace pagemoor
