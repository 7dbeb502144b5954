#pragma once

#include "DTO/motion/DTOScroll.h"
#include "Viewer/item/OnTouchMove.h"

namespace pagemoor {

/// An item that scrolls by itself when it is told of the touches on it.
class IScrollable {
public:
    virtual ~IScrollable() = default;
    virtual void scrollBegan(const engine::Touch& touch) = 0;
    virtual void scrollMoved(const engine::Touch& touch) = 0;
    virtual void scrollEnded(const engine::Touch& touch) = 0;
};

/// Hands its touches to its owner, an `IScrollable`.
class Scroll : public OnTouchMove {
public:
    Scroll(PageItem& owner, const Ptr<DTOScroll>& description) : OnTouchMove(owner, description) {}

    void onEnter() override;
    void pageitemOnTouchBegan(const engine::Touch& touch) override;
    void onTouchMoved(const engine::Touch& touch) override;
    void onTouchEnded(const engine::Touch& touch) override;
    void onTouchLost() override { onTouchEnded({}); }

private:
    IScrollable* scrollable = nullptr;
};

} // namespace pagemoor
