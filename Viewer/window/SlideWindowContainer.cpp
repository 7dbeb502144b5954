#include "Viewer/window/SlideWindowContainer.h"

#include "Viewer/window/SlideButton.h"
#include "platform/android/PMAudioManager.h"

namespace pagemoor {

SlideWindowContainer::SlideWindowContainer(Page& page, Ptr<DTOSlideWindowContainer> record)
    : PageItemContainer(page, record) {
    if (record->getAddWindowsToPage())
        addWindows(record->getSlideWindowsItens(), record->getCurrentSlideIndex());
}

SlideWindowContainer::~SlideWindowContainer() { removeAllWindows(); }

void SlideWindowContainer::addWindows(const std::vector<Ptr<DTOSlideWindow>>& records, int openIndex) {
    for (std::size_t i = 0; i < records.size(); ++i) {
        auto window = SlideWindow::SlideWindowWithDTO(getPage(), records[i], *this, int(i) == openIndex);
        windows.push_back(window);
        addItem(window);
        const auto& tab = window->getSlideButton();
        if (!tab) continue;
        // Draw the button behind its window, so that it looks like a tab of the window.
        tab->setDepth(window->getDepth() - 1);
        addItem(tab);
    }
}

void SlideWindowContainer::removeAllWindows() {
    openWindow = nullptr;
    readyForTouches = true;
    for (const auto& window : std::exchange(windows, {})) {
        if (window->isOpen()) PMAudioManager::sharedInstance().narration.releaseAll();
        if (const auto& tab = window->getSlideButton()) removeItem(*tab);
        removeItem(*window);
    }
}

bool SlideWindowContainer::wasTouched() {
    return std::ranges::any_of(windows, [](const auto& window) {
        return window->getSlideButton() && window->getSlideButton()->wasTouched();
    });
}

} // namespace pagemoor
