#pragma once

#include "DTO/game/DTOTargetSprite.h"
#include "DTO/game/DTOTargetSpriteContainer.h"
#include "Viewer/body/FacingDirection.h"
#include "Viewer/plain/PageItemContainer.h"
#include "Viewer/plain/Particles.h"
#include "Viewer/plain/Sprite.h"

namespace pagemoor {

class TargetSpriteContainer;

/// A target that moves about until the hero touches it.
class TargetSprite : public Sprite {
public:
    TargetSprite(Page& page, Ptr<DTOTargetSprite> record, TargetSpriteContainer& container);

    TargetSpriteContainer& getContainer() const { return container; }
    /// Moves the target in a random direction. If `mayTurnAround` is false, a target that faces left never
    /// moves to the right, and vice versa. About half of the calls have no effect, so that not all targets
    /// change their direction at the same time.
    void moveRandomly(float speed, bool mayTurnAround);
    /// Marks the target as hit and starts its particle effect. Returns false if the target was already hit.
    bool tryMarkAsHit();

private:
    TargetSpriteContainer& container; ///< owns this target
    FacingDirection facing;
    Ptr<Particles> particles;
    bool isNextMoveEnabled = true; ///< whether the next call of `moveRandomly` has an effect
    bool wasHit = false;
};

/// A group of moving targets. It runs an action when the last target has been destroyed.
class TargetSpriteContainer : public PageItemContainer {
public:
    TargetSpriteContainer(Page& page, Ptr<DTOTargetSpriteContainer> record);

    /// Removes a target after a short delay, in which the reader sees the particle effect.
    void destroyTarget(TargetSprite& target);

    void onEnter() override;
    void update(float dt) override;

private:
    void placeTargets(std::vector<Point> positions, bool shuffled);
    void moveTargets(bool mayTurnAround);
    void removeTarget(Ptr<TargetSprite> target);

    std::vector<Ptr<TargetSprite>> targets;
    float velocity, moveInterval, directionChangeInterval;
    float secondsUntilMove, secondsUntilDirectionChange; ///< -1 means never
    std::string actionWhenGameIsFinished;
};

} // namespace pagemoor
