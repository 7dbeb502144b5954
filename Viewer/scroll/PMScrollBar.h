#pragma once

#include "DTO/widget/DTOPMScrollBar.h"
#include "Viewer/scroll/SlidingSprite.h"

namespace pagemoor {

class PMScrollContainer;

/// The scroll bar of a `PMScrollContainer`. It moves in the opposite direction to the items, and scrolls them
/// when it is dragged.
class PMScrollBar : public SlidingSprite {
public:
    PMScrollBar(Page& page, Ptr<DTOPMScrollBar> record, PMScrollContainer& container);

    void setEnabled(bool newValue) { enabled = newValue; }

    bool pageitemOnTouchBegan(Point point) override;
    void onTouchMoved(Point point) override;
    void onTouchEnded(Point point) override;

private:
    WeakPtr<PMScrollContainer> container;
    bool enabled = true;
};

} // namespace pagemoor
