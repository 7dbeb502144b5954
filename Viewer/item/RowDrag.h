#pragma once

#include "utility/Geometry.h"
#include "utility/Ptr.h"

namespace pagemoor {

class PageItem;

/// Takes a row of items along with a finger on it, or on one of them. Points are world points.
///
/// A finger is known by the item that it is on. Of several the first that goes anywhere is followed, until it
/// is lifted; one that only rests there stops nobody.
class RowDrag {
public:
    virtual ~RowDrag() = default;

    void fingerBegan(PageItem& on);
    void fingerMoved(PageItem& on, kiv::math::Point from, kiv::math::Point to);
    void fingerEnded(PageItem& on);
    /// Instead of an end when the finger never went anywhere or is lost.
    void fingerLost(PageItem& on);
    /// Every frame while the finger drags.
    virtual void dragPressed() {}
    /// How far fingers have moved the row.
    kiv::math::Point getDragged() const { return dragged; }

protected:
    virtual void hold() = 0;
    /// Answers how far that moved the row.
    virtual kiv::math::Point drag(kiv::math::Point from, kiv::math::Point to) = 0;
    virtual void letGo() = 0;
    virtual void drop() = 0;

private:
    /// No other finger is followed.
    bool isFreeFor(const PageItem& on) const;

    kiv::util::WeakPtr<PageItem> followed; ///< the item that the finger is on
    kiv::math::Point dragged;
};

} // namespace pagemoor
