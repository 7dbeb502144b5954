#pragma once

#include "DTO/motion/DTOFlick.h"
#include "Viewer/touch/Drag.h"

#include <deque>

namespace pagemoor {

class PhysicsBody;

/// Lets the reader drag an item and throw it. Has no effect if the item has no physics body, or if its body
/// is switched off.
class Flick : public Drag {
public:
    Flick(PageItem& owner, const Ptr<DTOFlick>& record);

    void onTouchBegan(const engine::Touch& touch) override;
    void onTouchMoved(const engine::Touch& touch) override;
    void onTouchEnded(const engine::Touch& touch) override;
    void onTouchLost() override;
    void onTouchPressed() override;
    void update(float dt) override;

private:
    /// Returns the body of the item, or null if there is none or if it is switched off.
    PhysicsBody* getBody() const;
    void recordMovement(const PhysicsBody& body);
    Point getSpeed() const;

    struct Movement {
        float time;
        Point offset;
    };

    std::string actionAfterTouchEnded;
    bool keepsUpright, isTouched = false;
    float impulseScale, frameSeconds = 0;
    std::deque<Movement> recentMovements; ///< the movements in the last moments of the touch
    Point lastPosition;
};

} // namespace pagemoor
