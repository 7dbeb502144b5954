#pragma once

#include "DTO/widget/DTOPMPopupDelegate.h"
#include "Viewer/plain/BaseButton.h"
#include "Viewer/popup/IPopupOwner.h"

namespace pagemoor {

class PMModalLayer;
class PMPopup;
class PMPopupContainer;

/// A button that opens and closes a popup. If the button has a parental gate, an adult must answer the
/// question of the gate to open the popup, but not to close it. If the button belongs to a
/// `PMPopupContainer`, it first closes the other popups of this container.
class PMPopupDelegate : public BaseButton, public IPopupOwner, public ModalLayerOwner {
public:
    enum class PopupCreation { Immediate, Later };
    PMPopupDelegate(Page& page, Ptr<DTOPMPopupDelegate> record, PMPopupContainer* container,
                    PopupCreation popup = PopupCreation::Immediate);
    ~PMPopupDelegate() override;

    /// Returns null if the button has no popup.
    PMPopup* getPopup() const { return popup.get(); }

    void onTouchRefusedByItem(Point world) override;
    void onButtonPressedVerifyingParentGate() override;
    void onButtonPressed() override;
    std::vector<PageItem*> getOrderedItems() override;

    void closePopupWithModal() override;
    void onPopupClose() override;
    void onPopupOpen() override;
    void onPopupClosed() override;
    void onPopupOpened() override;
    void onPopupChanged() override;

protected:
    bool preventsOuterScrolling() const override { return modalLayer != nullptr; }
    /// Replaces the popup.
    void setPopup(Ptr<PMPopup> newPopup);
    /// Returns the position of the closed popup, which is the centre of the button.
    Point getClosedPopupPosition() const;

private:
    Ptr<PMPopup> popup;
    Ptr<PMModalLayer> modalLayer;
    WeakPtr<PMPopupContainer> container;
    Point openPopupPosition; ///< the position of the open popup, relative to this button
};

} // namespace pagemoor
