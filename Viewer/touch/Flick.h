#pragma once

#include "DTO/motion/DTOFlick.h"
#include "Viewer/touch/Drag.h"

#include <deque>

namespace pagemoor {

class PhysicsBody;

/// Drags an item that has a body, and throws it when the finger lets go. Without physics nothing happens.
class Flick : public Drag {
public:
    Flick(PageItem& owner, const Ptr<DTOFlick>& description);

    void onTouchBegan(const engine::Touch& touch) override;
    void onTouchMoved(const engine::Touch& touch) override;
    void onTouchEnded(const engine::Touch& touch) override;
    void onTouchLost() override;
    void onTouchPressed() override;
    void update(float dt) override;

private:
    /// The item's body, as long as that is switched on.
    PhysicsBody* getBody() const;
    void noteWay(const PhysicsBody& body);
    Point getSpeed() const;

    struct Step {
        float time;
        Point way;
    };

    std::string actionAfterTouchEnded;
    bool keepsUpright, held = false;
    float impulseScale, frameTime = 0;
    std::deque<Step> steps; ///< in the last moments
    Point last;
};

} // namespace pagemoor
