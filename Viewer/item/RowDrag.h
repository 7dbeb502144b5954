#pragma once

#include "utility/Geometry.h"
#include "utility/Ptr.h"

namespace pagemoor {

class PageItem;

/// Scrolls the content of a container with a finger. The finger touches the container or an item inside it.
/// Positions are in world coordinates.
///
/// If several fingers touch the content, it follows the first finger that moves, until this finger is lifted.
/// Each finger is identified by the item that it touches.
class RowDrag {
public:
    virtual ~RowDrag() = default;

    void fingerBegan(PageItem& on);
    void fingerMoved(PageItem& on, kiv::math::Point from, kiv::math::Point to);
    void fingerEnded(PageItem& on);
    /// Called instead of `fingerEnded` if the finger has not moved, or if its touch was cancelled.
    void fingerLost(PageItem& on);
    /// Called in every frame while the finger drags the content.
    virtual void dragPressed() {}
    /// Returns the distance by which fingers have scrolled the content so far.
    kiv::math::Point getDragged() const { return dragged; }

protected:
    virtual void hold() = 0;
    /// Scrolls the content together with the finger. Returns the distance by which the content has really
    /// moved.
    virtual kiv::math::Point drag(kiv::math::Point from, kiv::math::Point to) = 0;
    virtual void letGo() = 0;
    virtual void drop() = 0;

private:
    /// Returns whether the content follows no other finger.
    bool isFreeFor(const PageItem& on) const;

    /// the item that is touched by the finger that scrolls the content
    kiv::util::WeakPtr<PageItem> followed;
    kiv::math::Point dragged;
};

} // namespace pagemoor
