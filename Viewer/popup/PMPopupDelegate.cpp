#include "Viewer/popup/PMPopupDelegate.h"

#include "DTO/book/DTOOffsetByResolution.h"
#include "Viewer/popup/PMModalLayer.h"
#include "Viewer/popup/PMPopup.h"
#include "Viewer/popup/PMPopupContainer.h"
#include "Viewer/screen/PMWindowHelper.h"

namespace pagemoor {

PMPopupDelegate::PMPopupDelegate(Page& page, Ptr<DTOPMPopupDelegate> record, PMPopupContainer* container,
                                 PopupCreation popup)
    : BaseButton(page, record), container(container),
      openPopupPosition(record->getMoveToX(), record->getMoveToY()) {
    // If "Bleeding Offset By Resolution" moves the button to the left, the open popup must not move with it.
    if (auto offset = PMWindowHelper::sharedInstance().getCurrentOffsetFromResolutionList(
            record->getBleedingOffsetByResolution()))
        openPopupPosition.x -= std::min(0.0f, float(offset->getOffsetX()));
    if (record->getPmModalLayer()) {
        modalLayer = make<PMModalLayer>(getPage(), record->getPmModalLayer(), this);
        addChild(modalLayer, modalLayer->getDepth());
    }
    if (record->getPmPopup() && record->getAddPopup() && popup == PopupCreation::Immediate)
        setPopup(make<PMPopup>(getPage(), record->getPmPopup(), this, getClosedPopupPosition()));
}

PMPopupDelegate::~PMPopupDelegate() = default;

void PMPopupDelegate::setPopup(Ptr<PMPopup> newPopup) {
    removeChild(popup.get());
    popup = std::move(newPopup);
    if (popup) addChild(popup, popup->getDepth());
}

Point PMPopupDelegate::getClosedPopupPosition() const {
    Size size = releasedImage ? releasedImage->getContentSize() : Size();
    return {size.width / 2, size.height / 2};
}

std::vector<PageItem*> PMPopupDelegate::getOrderedItems() { return {modalLayer.get(), popup.get()}; }

void PMPopupDelegate::onTouchRefusedByItem(Point world) {
    if (modalLayer) modalLayer->ignoreNextTouchAt(world);
    if (auto* around = findParent<ModalLayerOwner>()) around->onTouchRefusedByItem(world);
}

// --- Presses

void PMPopupDelegate::onButtonPressedVerifyingParentGate() {
    if (popup && !popup->isClosed()) return popup->closeWindow();
    if (!isPaused()) BaseButton::onButtonPressedVerifyingParentGate();
}

void PMPopupDelegate::onButtonPressed() {
    if (!popup) return;
    auto open = [popup = popup.get(), approvedByAdult = isApprovedByAdult()](float dt = 0) {
        popup->openWindow(dt, approvedByAdult);
    };
    auto* others = container.get();
    if (others && others->checkStatusPopup())
        popup->scheduleOnce(PMPopup::delayedOpeningTimer, PMPopup::animationSeconds, open);
    else
        open();
}

// --- Notifications of the popup

void PMPopupDelegate::closePopupWithModal() {
    if (popup) popup->closeWindow();
}

void PMPopupDelegate::onPopupOpen() {
    if (auto* around = container.get()) around->bringToFront(*this);
    popup->moveTo(openPopupPosition);
    if (modalLayer) modalLayer->fadeIn();
}

void PMPopupDelegate::onPopupOpened() {
    if (modalLayer) modalLayer->setClosesPopupOnTap(true);
}

void PMPopupDelegate::onPopupChanged() { onPopupOpened(); }

void PMPopupDelegate::onPopupClose() {
    if (modalLayer) modalLayer->fadeOut();
}

void PMPopupDelegate::onPopupClosed() {
    if (auto* around = container.get()) around->restoreDrawingOrder(*this);
    if (modalLayer) modalLayer->stopBlockingTouches();
}

} // namespace pagemoor
