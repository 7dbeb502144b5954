#pragma once

#include "DTO/widget/DTOSlideWindowContainer.h"
#include "Viewer/window/SlideWindow.h"

namespace pagemoor {

/// Slide windows with their tabs. One window is open at a time; while it slides, the tabs wait.
class SlideWindowContainer : public PageItemContainer {
public:
    SlideWindowContainer(Page& page, Ptr<DTOSlideWindowContainer> dto);
    ~SlideWindowContainer() override;

    const std::vector<Ptr<SlideWindow>>& getWindows() const { return windows; }
    /// The window at `openIndex` is open from the start.
    void addWindows(const std::vector<Ptr<DTOSlideWindow>>& descriptions, int openIndex = -1);
    void removeAllWindows();

    SlideWindow* getOpenWindow() const { return openWindow.get(); }
    void setOpenWindow(SlideWindow* window) { openWindow = window; }
    bool isReady() const { return ready; }
    void setReady(bool r) { ready = r; }

    bool wasTouched() override;
    bool wasInteractivityEnded() override { return wasTouched(); }

private:
    std::vector<Ptr<SlideWindow>> windows;
    WeakPtr<SlideWindow> openWindow;
    bool ready = true;
};

} // namespace pagemoor
