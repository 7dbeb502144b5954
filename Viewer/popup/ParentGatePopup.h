#pragma once

#include "DTO/widget/DTOParentGatePopup.h"
#include "Viewer/popup/SinglePMPopupDelegate.h"

namespace pagemoor {

/// A parental gate: a popup with a question that only an adult can answer. It opens when the reader presses a
/// protected button, or before a purchase. The button does its work only after the right answer (see
/// `ParentGateControl`). If the popup closes without this answer, the press has no effect.
class ParentGatePopup : public SinglePMPopupDelegate, public ParentGate {
public:
    ParentGatePopup(Page& page, Ptr<DTOParentGatePopup> record);

    void show(IParentalControlDelegate* delegate) override;
    bool isPurchaseAllowed(IParentalControlDelegate& button, Action& purchase) override;
    /// Closes the popup. If `success` is true, the protected button first does its work, or the purchase that
    /// has waited for the answer starts.
    void hide(bool success);

    void onPopupClose() override;
    /// Returns false if this item has no image, because touches must not open the popup then.
    bool collides(float x, float y) override;

private:
    /// the object whose press or purchase waits for the answer, or null
    WeakPtr<IParentalControlDelegate> delegateAwaitingAnswer;
    bool isPressAwaitingAnswer = false; ///< false if only a purchase waits
    WeakPtr<Action> purchaseAwaitingAnswer;
    /// whether an adult has given an answer that no purchase has used yet
    bool isNextPurchaseApproved = false;
};

} // namespace pagemoor
