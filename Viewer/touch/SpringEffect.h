#pragma once

#include "DTO/motion/DTOSpringEffect.h"
#include "Viewer/touch/Drag.h"

namespace pagemoor {

/// Lets the reader drag the item, which swings back to its position when the finger is lifted. A tap shakes
/// the item.
class SpringEffect : public Drag {
public:
    SpringEffect(PageItem& owner, const Ptr<DTOSpringEffect>& record);

    /// Returns an action that swings an item around its position. Each swing is shorter than the swing
    /// before. At the beginning, the offset of the item from this position is `currentOffset`. At the end of
    /// the first swing, the offset is `-displacement`.
    static Ptr<engine::Action> createActionsInSequence(Point currentOffset, Point displacement,
                                                       float frequency, float damping);

    void onTouchBegan(const engine::Touch& touch) override;
    void onTouchMoved(const engine::Touch& touch) override;
    void onTouchPressed() override;
    void onMovedByContainer(Point offset) override;
    /// Returns false, because the item returns to its position in the container.
    bool preventsScrollingOf(const DragScroller&) const override { return false; }
    void onTouchEnded(const engine::Touch& touch) override;
    void onTouchLost() override;

private:
    void shakeItem();
    /// Does not stop other actions. Stores the current position of the item, so that `moveBackToFinger` can
    /// undo their movements.
    void preventMovementByActions() override;
    bool followsFinger() const override { return true; }
    /// If an action has moved the item during the touch, moves the item back to the finger. When the finger
    /// is lifted, the item swings back to the position that the action has set.
    void moveBackToFinger();
    void startSwinging();
    void run(Ptr<engine::Action> action);

    float frequency, damping, shakeRadius;
    std::string springSound;
    Point draggedPosition;
    Ptr<engine::Action> swingAction;
};

} // namespace pagemoor
