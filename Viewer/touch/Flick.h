#pragma once

#include "DTO/motion/DTOFlick.h"
#include "Viewer/touch/Drag.h"

#include <optional>

namespace pagemoor {

/// Drags an item that has a body, and throws it when the finger lets go. Without physics nothing happens.
class Flick : public Drag {
public:
    Flick(PageItem& owner, const Ptr<DTOFlick>& description);

    void onTouchBegan(const engine::Touch& touch) override;
    void onTouchMoved(const engine::Touch& touch) override;
    void onTouchEnded(const engine::Touch& touch) override;
    void onTouchLost() override;
    void onTouchPressed() override;

private:
    bool isPhysicsOn() const;
    void holdStill();
    void letFall();

    std::string actionAfterTouchEnded;
    bool keepsUpright;
    float impulseScale;
    Point velocity;
    std::optional<float> gravityScale; ///< of the body, while the finger carries it
    Point last;                        ///< in whole points
};

} // namespace pagemoor
