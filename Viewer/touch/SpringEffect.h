#pragma once

#include "DTO/motion/DTOSpringEffect.h"
#include "Viewer/touch/Drag.h"

namespace pagemoor {

/// Drags the item, and lets it swing back to its place when the finger lets go. A tap shakes it.
class SpringEffect : public Drag {
public:
    SpringEffect(PageItem& owner, const Ptr<DTOSpringEffect>& description);

    /// Swings along `displacement`, ever less far, around where the item belongs. It is `now` that far out of
    /// that. Without a displacement there is nothing to swing.
    static Ptr<engine::Action> createActionsInSequence(Point now, Point displacement, float frequency,
                                                       float damping);

    void onTouchBegan(const engine::Touch& touch) override;
    void onTouchMoved(const engine::Touch& touch) override;
    void onTouchPressed() override;
    void onCarriedAlong(Point way) override;
    void onTouchEnded(const engine::Touch& touch) override;
    void onTouchLost() override;

private:
    void shake();
    /// What else moves the item goes on, and shows once the finger lets go.
    void holdOwner() override;
    bool isInHand() const override { return true; }
    void stayUnderFinger();
    void swingBack();
    void run(Ptr<engine::Action> action);

    float frequency, damping, shakeRadius;
    std::string springSound;
    Point heldAt;
    Ptr<engine::Action> swing;
};

} // namespace pagemoor
