/*
 * A scroll bar that is tied to a container: the container can move it with translateOwner, and the
 * bar takes touches of its own. Steps made through translateOwner pass through the same limits
 * that tell its range.
 */
#pragma once

#include "DTO/widget/DTOPMScrollBar.h"
#include "Viewer/pm/book/page/item/Sprite.h"
#include "Viewer/pm/book/page/item/touch/Limits.h"
#include "Viewer/pm/book/page/item/touch/PanHold.h"

namespace pagemoor {

class PMScrollContainer;

/// Moves as its container's items do, the other way, and drags them.
class PMScrollBar : public Sprite {
public:
    PMScrollBar(Ptr<DTOPMScrollBar> dto, PMScrollContainer& container);
    static Ptr<PMScrollBar> pmScrollBarWithDTO(Ptr<DTOPMScrollBar> dto, PMScrollContainer& container) {
        return make<PMScrollBar>(std::move(dto), container);
    }

    void setEnabled(bool e) { enabled = e; }
    Size getRange() const { return limits.getRange(); }
    // The limits get the place the bar would reach, not the step, so a step that is too long can
    // be cut to fit.
    void translateOwner(Point way) { setPosition(limits.hold(getPosition() + way)); }
    /// Back to where it began.
    void clear() { setPosition(getOriginalPosition()); }

    bool pageitemOnTouchBegan(Point point) override;
    void onTouchMoved(Point point) override;
    void onTouchEnded(Point point) override;
    void onExit() override;

protected:
    bool forwardsDrags() const override { return false; }

private:
    // Held weakly, so the bar does not keep its container alive.
    WeakPtr<PMScrollContainer> container;
    PlaneLimits limits;
    PanHold pan;
    bool enabled = true;
};

} // namespace pagemoor
