#pragma once

#include "DTO/widget/DTOItemScrollBar.h"
#include "Viewer/scroll/Scroll.h"
#include "Viewer/scroll/SlidingSprite.h"
#include "engine/scene/InertialMotion.h"

namespace pagemoor {

class ItemScroll;

/// A vertical scroll bar for an `ItemScroll`. The reader drags the bar to scroll the items. After the finger
/// is lifted, the bar continues to slide.
class ItemScrollBar : public SlidingSprite, public IScrollable {
public:
    /// `itemScroll` contains the items that the bar scrolls. If `itemScroll` is null, only the bar itself
    /// moves.
    ItemScrollBar(Page& page, Ptr<DTOItemScrollBar> record, ItemScroll* itemScroll = nullptr);

    /// Called when the items were scrolled by `distance`. Moves the bar accordingly.
    void onItemsScrolled(float distance);
    void stopSliding() { inertialMotion.stop(); }

    void onScrollBegan(const engine::Touch& touch) override;
    void onScrollMoved(const engine::Touch& touch) override;
    void onScrollEnded(const engine::Touch& touch) override;
    void update(float dt) override;

private:
    void moveBarAndItems(Point offset);

    static constexpr float damping = 0.95f;
    WeakPtr<ItemScroll> itemScroll;
    engine::InertialMotion<float> inertialMotion{1 / damping, 1};
};

} // namespace pagemoor
