#pragma once

#include "DTO/widget/DTOSlideWindowContainer.h"
#include "Viewer/window/SlideWindow.h"

namespace pagemoor {

/// A group of windows that slide in and out. Only one window is open at a time. While a window moves, the
/// buttons of all windows have no effect.
class SlideWindowContainer : public PageItemContainer {
public:
    SlideWindowContainer(Page& page, Ptr<DTOSlideWindowContainer> record);
    ~SlideWindowContainer() override;

    const std::vector<Ptr<SlideWindow>>& getWindows() const { return windows; }
    /// Creates the windows. The window with the index `openIndex` is open from the beginning.
    void addWindows(const std::vector<Ptr<DTOSlideWindow>>& records, int openIndex = -1);
    void removeAllWindows();

    SlideWindow* getOpenWindow() const { return openWindow.get(); }
    void setOpenWindow(SlideWindow* window) { openWindow = window; }
    bool isReadyForTouches() const { return readyForTouches; }
    void setReadyForTouches(bool newValue) { readyForTouches = newValue; }

    bool wasTouched() override;
    bool wasInteractivityEnded() override { return wasTouched(); }

private:
    std::vector<Ptr<SlideWindow>> windows;
    WeakPtr<SlideWindow> openWindow;
    bool readyForTouches = true;
};

} // namespace pagemoor
