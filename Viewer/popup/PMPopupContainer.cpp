#include "Viewer/popup/PMPopupContainer.h"

#include "Viewer/popup/PMPopup.h"
#include "Viewer/popup/PMPopupDelegate.h"

namespace pagemoor {

namespace {

bool isOpen(const Ptr<PMPopupDelegate>& opener) {
    return opener->getPopup() && !opener->getPopup()->isClosed();
}

} // namespace

PMPopupContainer::PMPopupContainer(Page& page, Ptr<DTOPMPopupContainer> description)
    : PageItem(page, description) {
    for (const auto& opener : description->getPopupDelegate()) {
        openers.push_back(make<PMPopupDelegate>(getPage(), opener, this));
        addChild(openers.back(), openers.back()->getDepth());
    }
}

bool PMPopupContainer::hasOpenPopup() const { return std::ranges::any_of(openers, isOpen); }

bool PMPopupContainer::checkStatusPopup() {
    bool wasOpen = hasOpenPopup();
    for (const auto& opener : openers)
        if (isOpen(opener)) opener->getPopup()->closeWindow();
    return wasOpen;
}

void PMPopupContainer::bringToFront(PMPopupDelegate& opener) {
    reorderChild(opener, PMPopup::openDepth);
    reorder(PMPopup::openDepth);
}

void PMPopupContainer::putBack(PMPopupDelegate& opener) {
    reorderChild(opener, opener.getDTO()->getDepth());
    // If another popup of the group is already opening, the group must stay in front.
    if (!hasOpenPopup()) reorder(getDTO()->getDepth());
}

void PMPopupContainer::reorder(int depth) {
    if (getParent()) setDepth(depth, *getParent());
}

std::vector<PageItem*> PMPopupContainer::getOrderedItems() { return pointersTo(openers); }

} // namespace pagemoor
