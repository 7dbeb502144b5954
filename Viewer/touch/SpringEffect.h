#pragma once

#include "DTO/motion/DTOSpringEffect.h"
#include "Viewer/touch/Drag.h"

namespace pagemoor {

/// Drags the item, and lets it swing back to its place when the finger lets go. A tap shakes it.
class SpringEffect : public Drag {
public:
    SpringEffect(PageItem& owner, const Ptr<DTOSpringEffect>& description);

    /// Swings around `origin` along `direction` (of length 1), ever less far, from where `displacement`
    /// leads. Without a displacement there is nothing to swing.
    static Ptr<engine::Action> createActionsInSequence(Point origin, Point displacement, Point direction,
                                                       float frequency, float damping);

    void onTouchBegan(const engine::Touch& touch) override;
    void onTouchMoved(const engine::Touch& touch) override;
    void onTouchEnded(const engine::Touch& touch) override;

private:
    void shake();

    float frequency, damping, shakeRadius;
    std::string springSound;
    bool moved = false;
    Ptr<engine::Action> swing;
};

} // namespace pagemoor
