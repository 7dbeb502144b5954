#include "Viewer/popup/PMPopupContainer.h"

#include "Viewer/popup/PMPopup.h"
#include "Viewer/popup/PMPopupDelegate.h"

namespace pagemoor {

namespace {

bool isOpen(const Ptr<PMPopupDelegate>& opener) {
    return opener->getPopup() && !opener->getPopup()->isClosed();
}

} // namespace

PMPopupContainer::PMPopupContainer(Page& page, Ptr<DTOPMPopupContainer> record) : PageItem(page, record) {
    for (const auto& opener : record->getPopupDelegate()) {
        popupDelegates.push_back(make<PMPopupDelegate>(getPage(), opener, this));
        addChild(popupDelegates.back(), popupDelegates.back()->getDepth());
    }
}

bool PMPopupContainer::hasOpenPopup() const { return std::ranges::any_of(popupDelegates, isOpen); }

bool PMPopupContainer::checkStatusPopup() {
    bool wasOpen = hasOpenPopup();
    for (const auto& opener : popupDelegates) {
        if (!opener->getPopup()) continue;
        opener->getPopup()->unschedule(PMPopup::delayedOpeningTimer);
        if (isOpen(opener)) opener->getPopup()->closeWindow();
    }
    return wasOpen;
}

void PMPopupContainer::bringToFront(PMPopupDelegate& popupDelegate) {
    reorderChild(popupDelegate, PMPopup::frontDepth);
    reorder(PMPopup::frontDepth);
}

void PMPopupContainer::restoreDrawingOrder(PMPopupDelegate& popupDelegate) {
    reorderChild(popupDelegate, popupDelegate.getDTO()->getDepth());
    // If another popup of the group is already opening, the group must stay in front of its siblings.
    if (!hasOpenPopup()) reorder(getDTO()->getDepth());
}

void PMPopupContainer::reorder(int depth) {
    if (getParent()) setDepth(depth, *getParent());
}

std::vector<PageItem*> PMPopupContainer::getOrderedItems() { return getPointers(popupDelegates); }

} // namespace pagemoor
