#pragma once

#include "DTO/widget/DTOItemScrollBar.h"
#include "Viewer/scroll/Scroll.h"
#include "Viewer/scroll/SlidingSprite.h"
#include "engine/scene/Glide.h"

namespace pagemoor {

class ItemScroll;

/// An upright bar that goes down as its strip goes up. It drags the strip, and slides on when it is let go;
/// on a page without a strip it only moves.
class ItemScrollBar : public SlidingSprite, public IScrollable {
public:
    ItemScrollBar(Page& page, Ptr<DTOItemScrollBar> dto, ItemScroll* strip = nullptr);

    /// The strip went `way` by itself.
    void follow(float way);
    void stop() { glide.stop(); }

    void scrollBegan(const engine::Touch& touch) override;
    void scrollMoved(const engine::Touch& touch) override;
    void scrollEnded(const engine::Touch& touch) override;
    void update(float dt) override;

private:
    void drag(Point way);

    static constexpr float slowing = 0.95f;
    WeakPtr<ItemScroll> strip;
    engine::Glide<float> glide{1 / slowing, 1};
};

} // namespace pagemoor
