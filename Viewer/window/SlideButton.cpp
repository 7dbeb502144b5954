#include "Viewer/window/SlideButton.h"

#include "Viewer/window/SlideWindowContainer.h"

namespace pagemoor {

SlideButton::SlideButton(Page& page, Ptr<DTOSlideButton> record, SlideWindow& window)
    : BaseButton(page, std::move(record)), window(&window) {
    setPosition(getPositionFor(window.getPosition()));
}

bool SlideButton::pageitemOnTouchBegan(Point point) {
    BaseButton::pageitemOnTouchBegan(point);
    auto* container = findParent<SlideWindowContainer>();
    auto mine = window.lock();
    if (!mine || !container || !container->isReadyForTouches()) return true;
    Ptr<SlideWindow> open = container->getOpenWindow();
    if (open == mine && getDTOAs<DTOSlideButton>()->getReopenWindow()) return true;
    container->setReadyForTouches(false);
    if (open) open->close();
    if (open != mine) mine->open();
    return true;
}

} // namespace pagemoor
