#pragma once

#include "DTO/action/DTOActionChangeBackgroundMusic.h"
#include "DTO/action/DTOActionFadeToBackgroundMusic.h"
#include "DTO/action/DTOStopSoundEffect.h"
#include "Viewer/action/ActionOf.h"

/// Actions that change the music or stop sounds. The sound effect that every action can play is part of the
/// class `Action`.
namespace pagemoor {

struct ActionChangeBackgroundMusic : ActionCall<DTOActionChangeBackgroundMusic> {
    using ActionCall::ActionCall;
    void callback(PageItem& target) override;
};

/// Gradually changes the volume of the current music.
struct ActionFadeToBackgroundMusic : ActionCall<DTOActionFadeToBackgroundMusic> {
    using ActionCall::ActionCall;
    Ptr<engine::Action> getBaseAction() override { return createCallWithDuration(getRecord().getDuration()); }
    void callback(PageItem& target) override;
};

struct ActionStopSoundEffect : ActionCall<DTOStopSoundEffect> {
    ActionStopSoundEffect(PageItem& owner, const Ptr<DTOStopSoundEffect>& record);
    void callback(PageItem& target) override;
};

} // namespace pagemoor
