#pragma once

#include "DTO/game/DTOTargetSprite.h"
#include "DTO/game/DTOTargetSpriteContainer.h"
#include "Viewer/body/Facing.h"
#include "Viewer/plain/PageItemContainer.h"
#include "Viewer/plain/Particles.h"
#include "Viewer/plain/Sprite.h"

namespace pagemoor {

class TargetSpriteContainer;

/// Swims about until the hero touches it.
class TargetSprite : public Sprite {
public:
    TargetSprite(Page& page, Ptr<DTOTargetSprite> dto, TargetSpriteContainer& container);

    TargetSpriteContainer& getContainer() const { return container; }
    /// A new way, now and then. It only turns round when it may.
    void swim(float speed, bool changeDirection);
    /// Ends in sparks. False when it has been hit before.
    bool hit();

private:
    TargetSpriteContainer& container; ///< keeps its targets
    Facing facing;
    Ptr<Particles> particles;
    bool changes = true, wasHit = false;
};

/// A shoal of targets, and what happens when the last one is gone.
class TargetSpriteContainer : public PageItemContainer {
public:
    TargetSpriteContainer(Page& page, Ptr<DTOTargetSpriteContainer> dto);

    /// Takes a target away, after a moment in which it is seen to be hit.
    void destroyTarget(TargetSprite& target);

    void onEnter() override;
    void update(float dt) override;

private:
    void placeTargets(std::vector<Point> positions, bool shuffled);
    void moveTargets(bool changeDirection);
    void removeTarget(Ptr<TargetSprite> target);

    std::vector<Ptr<TargetSprite>> targets;
    float velocity, moveInterval, changeInterval;
    float moveTimer, changeTimer; ///< seconds left
    std::string actionWhenGameIsFinished;
};

} // namespace pagemoor
