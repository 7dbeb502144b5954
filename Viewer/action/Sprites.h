#pragma once

#include "DTO/action/DTOActionDestroySprite.h"
#include "DTO/action/DTOActionNewSprite.h"
#include "DTO/action/DTOActionRunActionOnOldestChild.h"
#include "DTO/action/DTOActionStartParticles.h"
#include "DTO/action/DTOActionStopParticles.h"
#include "DTO/action/DTOAnimationPMSquare.h"
#include "Viewer/action/Appearance.h"
#include "Viewer/game/SpriteFactory.h"
#include "Viewer/plain/Particles.h"
#include "Viewer/plain/SpriteSquares.h"

/// Actions for sprite factories, particles, and images that are divided into squares.
namespace pagemoor {

struct ActionNewSprite : ActionCall<DTOActionNewSprite, SpriteFactory> {
    using ActionCall::ActionCall;
    void callback(SpriteFactory& target) override { target.addSprite(getRecord().getDtoSpriteFactoryItem()); }
};

/// Shows immediately that a sprite was hit, and removes the sprite after a short delay.
class ActionDestroySprite : public ActionOnDrawnNodes<DTOActionDestroySprite> {
public:
    ActionDestroySprite(PageItem& owner, const Ptr<DTOActionDestroySprite>& record);
    Ptr<engine::Action> getBaseAction() override;
    bool removesItem() const override { return true; }

private:
    Ptr<ActionAnimation> animation;
};

struct ActionRunActionOnOldestChild : ActionCall<DTOActionRunActionOnOldestChild, SpriteFactory> {
    using ActionCall::ActionCall;
    void callback(SpriteFactory& target) override {
        target.runActionOnOldestChild(getRecord().getActionToRun());
    }
};

struct ActionStartParticles : ActionCall<DTOActionStartParticles, Particles> {
    using ActionCall::ActionCall;
    void callback(Particles& target) override { target.startParticles(); }
};

struct ActionStopParticles : ActionCall<DTOActionStopParticles, Particles> {
    using ActionCall::ActionCall;
    void callback(Particles& target) override { target.removeParticles(); }
};

/// Plays the animations of an image that is divided into squares (see `SpriteSquares`). Each square plays its
/// own animation once. The next action starts when the animation of the first square has ended.
class AnimationSquare : public ActionCall<DTOAnimationPMSquare, SpriteSquares> {
public:
    AnimationSquare(PageItem& owner, const Ptr<DTOAnimationPMSquare>& record);
    Ptr<engine::Action> getBaseAction() override;
    void callback(SpriteSquares& target) override;

private:
    std::vector<Ptr<engine::Animation>> squareAnimations;
};

} // namespace pagemoor
