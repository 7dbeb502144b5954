#pragma once

#include "DTO/widget/DTOPMPopupDelegate.h"
#include "Viewer/plain/BaseButton.h"
#include "Viewer/popup/IPopupOwner.h"

namespace pagemoor {

class PMModalLayer;
class PMPopup;
class PMPopupContainer;

/// A button with a popup: a press opens it, the next one closes it. Only opening asks at the parental gate.
/// Within a container one popup makes room for the next.
class PMPopupDelegate : public BaseButton, public IPopupOwner, public ShadeOwner {
public:
    enum class Popup { Build, Leave };
    PMPopupDelegate(Page& page, Ptr<DTOPMPopupDelegate> dto, PMPopupContainer* container,
                    Popup popup = Popup::Build);
    ~PMPopupDelegate() override;

    /// Null when the description has none.
    PMPopup* getPopup() const { return popup.get(); }

    void onTouchRefused(Point world) override;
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
    bool coversAllAround() const override { return modalLayer != nullptr; }
    /// In place of the one before.
    void setPopup(Ptr<PMPopup> popup);
    /// The middle of the released look, where a closed popup waits.
    Point getPopupPlace() const;

private:
    Ptr<PMPopup> popup;
    Ptr<PMModalLayer> modalLayer;
    WeakPtr<PMPopupContainer> container;
    Point openPlace; ///< of the popup, in this button's space
};

} // namespace pagemoor
