#pragma once

#include "DTO/action/DTOActionJump.h"
#include "Viewer/action/ActionOf.h"
#include "Viewer/plain/Sprite.h"

namespace pagemoor {

/// Makes the item jump to a point in one or more bounces. Each bounce is lower than the one before. Without
/// damping, the item jumps forever. The item can have a shadow, which stays on the ground below it. The
/// action cannot start again before the last jump has ended.
class ActionJump : public ActionOf<DTOActionJump> {
public:
    ActionJump(PageItem& owner, const Ptr<DTOActionJump>& record);

    Ptr<engine::Action> getBaseAction() override;
    void setSpeed(float speed) override;

protected:
    Ptr<engine::Action> combineWithSoundAndTiming(Ptr<engine::Action> baseAction) override;

private:
    bool canStartJump() const;
    bool isJumping() const { return !jumpActions.empty() && jumpActions.back()->isScheduled(); }
    bool hasRandomEndPoints() const {
        return getRecord().getUseRandomEndPoints() && !getRecord().getRandomEndPoints().empty();
    }
    void startJump(PageItem& target);
    Point chooseEndPoint() const;
    /// Returns the height of each bounce.
    std::vector<float> applyDamping() const;

    Ptr<Sprite> shadow;
    /// The position and the scale of the shadow while the item is on the ground.
    std::optional<std::pair<Point, Point>> shadowPositionAndScale;
    /// The end point of the jumps of this run, minus the offset by which a container had scrolled the item.
    /// It is empty before the first jump.
    std::optional<Point> unscrolledEnd;
    /// The total distance by which actions such as "Move By" had already moved the item when this jump began.
    engine::NodePropertyValue totalMoveByDistance;
    Ptr<engine::Action> jumpSequence;
    int remainingJumps = 0; ///< the number of jumps in `jumpSequence` that have not started yet
    /// The engine actions of the current jump. The last one is a delay that takes as long as the jump.
    /// `isJumping` checks only this delay.
    std::vector<Ptr<engine::SpeedAction>> jumpActions;
};

} // namespace pagemoor
