#pragma once

#include "DTO/action/DTOActionStartGeniusGame.h"
#include "DTO/action/DTOActionVerifyScoreAndExecuteCorrespondingAction.h"
#include "DTO/action/DTOUpdateScore.h"
#include "Viewer/action/ActionOf.h"
#include "Viewer/game/tune/GeniusGame.h"
#include "Viewer/text/PMScore.h"

/// Actions that start games and keep their scores.
namespace pagemoor {

struct ActionStartGeniusGame : ActionCall<DTOActionStartGeniusGame, GeniusGame> {
    using ActionCall::ActionCall;
    void callback(GeniusGame& target) override { target.startGeniusGame(); }
};

/// Changes the score that it belongs to, whatever target it names.
struct UpdateScore : ActionCall<DTOUpdateScore, PMScore> {
    UpdateScore(PageItem& owner, const Ptr<DTOUpdateScore>& dto) : ActionCall(owner, dto) { setOwner(owner); }
    Ptr<engine::Action> getBaseAction() override { return checked("UpdateScore/UpdateScore", 29); }
    void callback(PMScore& target) override { target.updateScore(dto().getValue2()); }
};

/// Runs what the score's rules name for it as it stands. GIVEN: no page builds it, though books have it.
struct ActionVerifyScoreAndExecuteCorrespondingAction
    : ActionCall<DTOActionVerifyScoreAndExecuteCorrespondingAction, PMScore> {
    using ActionCall::ActionCall;
    void callback(PMScore& target) override { target.runActionById(target.verifyScoreAndExecuteAction()); }
};

} // namespace pagemoor
