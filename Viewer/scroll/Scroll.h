#pragma once

#include "DTO/motion/DTOScroll.h"
#include "Viewer/item/OnTouchMove.h"

namespace pagemoor {

/// An item that can be scrolled by a finger. The touch behaviour `Scroll` passes the touches on to this item.
class IScrollable {
public:
    virtual ~IScrollable() = default;
    virtual void onScrollBegan(const engine::Touch& touch) = 0;
    virtual void onScrollMoved(const engine::Touch& touch) = 0;
    virtual void onScrollEnded(const engine::Touch& touch) = 0;
};

/// A touch behaviour that passes all touches on to its owner, which must be an `IScrollable`.
class Scroll : public OnTouchMove {
public:
    Scroll(PageItem& owner, const Ptr<DTOScroll>& record) : OnTouchMove(owner, record) {}

    void onEnter() override;
    void pageitemOnTouchBegan(const engine::Touch& touch) override;
    void onTouchMoved(const engine::Touch& touch) override;
    void onTouchEnded(const engine::Touch& touch) override;
    void onTouchLost() override { onTouchEnded({}); }

private:
    IScrollable* scrollable = nullptr;
};

} // namespace pagemoor
