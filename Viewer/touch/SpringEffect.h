#pragma once

#include "DTO/motion/DTOSpringEffect.h"
#include "Viewer/touch/Drag.h"

namespace pagemoor {

/// Lets the reader drag the item, which swings back to its position when the finger is lifted. A tap shakes
/// the item.
class SpringEffect : public Drag {
public:
    SpringEffect(PageItem& owner, const Ptr<DTOSpringEffect>& description);

    /// Returns an action that swings an item around its position. Each swing is shorter than the one before.
    /// `currentOffset` is the current offset from this position. The first swing ends at the offset
    /// `-displacement`. If `displacement` is 0, the action does nothing.
    static Ptr<engine::Action> createActionsInSequence(Point currentOffset, Point displacement,
                                                       float frequency, float damping);

    void onTouchBegan(const engine::Touch& touch) override;
    void onTouchMoved(const engine::Touch& touch) override;
    void onTouchPressed() override;
    void onMovedByContainer(Point offset) override;
    void onTouchEnded(const engine::Touch& touch) override;
    void onTouchLost() override;

private:
    void shakeItem();
    /// Stores the position to which the finger has dragged the item. If an action moves the item during the
    /// touch, `restoreDraggedPosition` moves the item back to this position. The effect of the action becomes
    /// visible when the finger is lifted.
    void preventMovementByActions() override;
    bool followsFinger() const override { return true; }
    void restoreDraggedPosition();
    void startSwinging();
    void run(Ptr<engine::Action> action);

    float frequency, damping, shakeRadius;
    std::string springSound;
    Point draggedPosition;
    Ptr<engine::Action> swingAction;
};

} // namespace pagemoor
