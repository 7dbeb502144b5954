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
        popupButtons.push_back(make<PMPopupDelegate>(getPage(), opener, this));
        addChild(popupButtons.back(), popupButtons.back()->getDepth());
    }
}

bool PMPopupContainer::hasOpenPopup() const { return std::ranges::any_of(popupButtons, isOpen); }

bool PMPopupContainer::checkStatusPopup() {
    bool wasOpen = hasOpenPopup();
    for (const auto& opener : popupButtons)
        if (isOpen(opener)) opener->getPopup()->closeWindow();
    return wasOpen;
}

void PMPopupContainer::bringToFront(PMPopupDelegate& button) {
    reorderChild(button, PMPopup::openDepth);
    reorder(PMPopup::openDepth);
}

void PMPopupContainer::restoreDepth(PMPopupDelegate& button) {
    reorderChild(button, button.getDTO()->getDepth());
    // If another popup of the group is already opening, the group must stay in front of its siblings.
    if (!hasOpenPopup()) reorder(getDTO()->getDepth());
}

void PMPopupContainer::reorder(int depth) {
    if (getParent()) setDepth(depth, *getParent());
}

std::vector<PageItem*> PMPopupContainer::getOrderedItems() { return getPointers(popupButtons); }

} // namespace pagemoor
