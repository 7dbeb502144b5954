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
class DragScroller {
public:
    virtual ~DragScroller() = default;

    void onFingerDown(PageItem& touchedItem);
    void onFingerMoved(PageItem& touchedItem, kiv::math::Point from, kiv::math::Point to);
    void onFingerLifted(PageItem& touchedItem);
    /// Called instead of `onFingerLifted` if the touch was not a drag, or if the touched item has lost the
    /// touch.
    void onDragCancelled(PageItem& touchedItem);
    virtual void onFrameDuringDrag() {}
    /// Returns whether no finger is scrolling.
    virtual bool isFree() const = 0;
    virtual bool scrollsHorizontally() const = 0;
    virtual bool scrollsVertically() const = 0;
    /// Returns the distance by which fingers have scrolled the content so far.
    kiv::math::Point getScrolledOffset() const { return scrolledOffset; }

protected:
    virtual void beginDrag() = 0;
    /// Scrolls the content together with the finger. Returns the distance by which the content has moved. At
    /// the end of the content, this distance is smaller than the movement of the finger.
    virtual kiv::math::Point scrollWithFinger(kiv::math::Point from, kiv::math::Point to) = 0;
    /// Ends the scrolling. If `wasDragged` is false, the finger has only slipped during a tap, and the
    /// content must not continue to move.
    virtual void endDrag(bool wasDragged) = 0;
    virtual void cancelDrag() = 0;

private:
    /// Returns false if another finger already drags the content.
    bool canDragFromItem(const PageItem& touchedItem) const;

    /// the item that is touched by the finger that scrolls the content
    kiv::util::WeakPtr<PageItem> itemUnderFinger;
    kiv::math::Point scrolledOffset;
};

} // namespace pagemoor
