#pragma once

#include "DTO/action/DTOActionJump.h"
#include "Viewer/action/ActionOf.h"
#include "Viewer/plain/Sprite.h"

namespace pagemoor {

/// Lets the item jump to a point in bounces that grow smaller, or for ever when nothing damps them. A shadow
/// may stay on the ground below it. Until its last jump is over, it does not begin anew.
class ActionJump : public ActionOf<DTOActionJump> {
public:
    ActionJump(PageItem& owner, const Ptr<DTOActionJump>& dto);

    Ptr<engine::Action> getBaseAction() override;
    void setSpeed(float speed) override;

protected:
    Ptr<engine::Action> wrap(Ptr<engine::Action> base) override;

private:
    bool isReady() const;
    bool isInTheAir() const { return !parts.empty() && parts.back()->isScheduled(); }
    bool choosesEndPoint() const {
        return dto().getUseRandomEndPoints() && !dto().getRandomEndPoints().empty();
    }
    void jump(PageItem& target);
    Point chooseEndPoint() const;
    /// The heights of the bounces.
    std::vector<float> applyDamping() const;

    Ptr<Sprite> shadow;
    /// Where it lies under the item, and how large, while that is on the ground.
    std::optional<std::pair<Point, Point>> shadowAtRest;
    bool hasArrived = false; ///< once in this run
    Ptr<engine::Action> lastRun;
    int jumpsToCome = 0; ///< in that run
    /// The jump under way: what it consists of, and last the time that it takes.
    std::vector<Ptr<engine::Speed>> parts;
};

} // namespace pagemoor
