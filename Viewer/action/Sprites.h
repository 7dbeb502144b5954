#pragma once

#include "DTO/action/DTOActionDestroySprite.h"
#include "DTO/action/DTOActionNewSprite.h"
#include "DTO/action/DTOActionRunActionOnOldestChild.h"
#include "DTO/action/DTOActionStartParticles.h"
#include "DTO/action/DTOActionStopParticles.h"
#include "DTO/action/DTOAnimationPMSquare.h"
#include "Viewer/action/Look.h"
#include "Viewer/game/SpriteFactory.h"
#include "Viewer/plain/Particles.h"
#include "Viewer/plain/SpriteSquares.h"

/// Actions of sprite factories, particles and squares.
namespace pagemoor {

struct ActionNewSprite : ActionCall<DTOActionNewSprite, SpriteFactory> {
    using ActionCall::ActionCall;
    void callback(SpriteFactory& target) override { target.addSprite(dto().getDtoSpriteFactoryItem()); }
};

/// Shows at once that a sprite was hit, and takes it away a little later.
class ActionDestroySprite : public ActionOnLook<DTOActionDestroySprite> {
public:
    ActionDestroySprite(PageItem& owner, const Ptr<DTOActionDestroySprite>& dto);
    Ptr<engine::Action> getBaseAction() override;

private:
    Ptr<ActionAnimation> animation;
};

struct ActionRunActionOnOldestChild : ActionCall<DTOActionRunActionOnOldestChild, SpriteFactory> {
    using ActionCall::ActionCall;
    void callback(SpriteFactory& target) override { target.runActionOnOldestChild(dto().getActionToRun()); }
};

struct ActionStartParticles : ActionCall<DTOActionStartParticles, Particles> {
    using ActionCall::ActionCall;
    void callback(Particles& target) override { target.startParticles(); }
};

struct ActionStopParticles : ActionCall<DTOActionStopParticles, Particles> {
    using ActionCall::ActionCall;
    void callback(Particles& target) override { target.removeParticles(); }
};

/// Plays every square's own frames once. Lasts as long as the first one.
class AnimationSquare : public ActionCall<DTOAnimationPMSquare, SpriteSquares> {
public:
    AnimationSquare(PageItem& owner, const Ptr<DTOAnimationPMSquare>& dto);
    Ptr<engine::Action> getBaseAction() override;
    void callback(SpriteSquares& target) override;

private:
    std::vector<Ptr<engine::Animation>> squares;
};

} // namespace pagemoor
