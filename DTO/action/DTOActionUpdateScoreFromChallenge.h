#pragma once

#include "DTO/action/DTOActionWithCondition.h"

namespace pagemoor {

/// Compatibility: existing books contain this action. It only plays its sound and starts its next actions.
class DTOActionUpdateScoreFromChallenge : public DTOActionWithCondition {
    RECORD(DTOActionUpdateScoreFromChallenge, DTOActionWithCondition, "Update Score From Challenge")
    FIELD(std::string, ChallengeDBIdVariable, "Challenge DB Id Variable")
    FIELD(std::string, UsernameVariable, "Username Variable")
    FIELD(std::string, ScoreVariable, "Score Variable")
    FIELD(std::string, ActivityVariable, "Activity Variable")
    FIELD(std::string, ActionOnNotFinished, "Action On Not Finished")
    FIELD(std::string, ActionOnVictory, "Action On Victory")
    FIELD(std::string, ActionOnDefeat, "Action On Defeat")
    FIELD(std::string, ActionOnDraw, "Action On Draw")
    FIELD(std::string, AdversaryScoreVar, "Adversary Score Var")
};

} // namespace pagemoor
