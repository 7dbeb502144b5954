#pragma once

#include "DTO/widget/DTOSlideButton.h"
#include "Viewer/plain/BaseButton.h"

namespace pagemoor {

class SlideWindow;

/// A button that opens and closes a `SlideWindow`. It is attached to the window like a tab, and moves with
/// the window.
class SlideButton : public BaseButton {
public:
    SlideButton(Page& page, Ptr<DTOSlideButton> record, SlideWindow& window);

    /// Returns the position of the button for a given position of the window.
    Point getPositionFor(Point windowPosition) const { return windowPosition + getOriginalPosition(); }
    /// Returns 0, because the button keeps its distance to the window.
    Point getOffsetForScreenSize() const override { return {}; }
    bool pageitemOnTouchBegan(Point point) override;

private:
    WeakPtr<SlideWindow> window;
};

} // namespace pagemoor
