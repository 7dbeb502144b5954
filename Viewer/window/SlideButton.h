#pragma once

#include "DTO/widget/DTOSlideButton.h"
#include "Viewer/plain/BaseButton.h"

namespace pagemoor {

class SlideWindow;

/// The tab of a slide window: a touch slides the window in, the next one out again.
class SlideButton : public BaseButton {
public:
    SlideButton(Page& page, Ptr<DTOSlideButton> dto, SlideWindow& window);

    /// Places the tab for a window that is, or is going to be, at a point.
    Point getPlaceAt(Point windowPlace) const { return windowPlace + getOriginalPosition(); }
    bool pageitemOnTouchBegan(Point point) override;

private:
    WeakPtr<SlideWindow> window;
};

} // namespace pagemoor
