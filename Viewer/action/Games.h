#pragma once

#include "DTO/action/DTOActionStartGeniusGame.h"
#include "DTO/action/DTOActionVerifyScoreAndExecuteCorrespondingAction.h"
#include "DTO/action/DTOUpdateScore.h"
#include "Viewer/action/ActionOf.h"
#include "Viewer/game/tune/GeniusGame.h"
#include "Viewer/text/PMScore.h"

/// Actions that start games and change scores.
namespace pagemoor {

struct ActionStartGeniusGame : ActionCall<DTOActionStartGeniusGame, GeniusGame> {
    using ActionCall::ActionCall;
    void callback(GeniusGame& target) override { target.startGeniusGame(); }
};

struct UpdateScore : ActionCall<DTOUpdateScore, PMScore> {
    using ActionCall::ActionCall;
    Ptr<engine::Action> getBaseAction() override {
        return checkTargetAndCreateCall("UpdateScore/UpdateScore", 29);
    }
    void callback(PMScore& target) override { target.updateScore(getRecord().getValue2()); }
};

/// Compatibility: existing books contain this action, but it has no effect, because `ActionFactory.cpp` does
/// not create it.
struct ActionVerifyScoreAndExecuteCorrespondingAction
    : ActionCall<DTOActionVerifyScoreAndExecuteCorrespondingAction, PMScore> {
    using ActionCall::ActionCall;
    void callback(PMScore& target) override { target.runActionById(target.verifyScoreAndExecuteAction()); }
};

} // namespace pagemoor
