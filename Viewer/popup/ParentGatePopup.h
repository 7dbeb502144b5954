#pragma once

#include "DTO/widget/DTOParentGatePopup.h"
#include "Viewer/popup/SinglePMPopupDelegate.h"

namespace pagemoor {

/// Keeps children from what is meant for adults: it opens in place of a press, and lets that count once the
/// sum in it is answered (`ParentGateControl`). However else it closes, what waits is forgotten.
class ParentGatePopup : public SinglePMPopupDelegate, public ParentGate {
public:
    ParentGatePopup(Page& page, Ptr<DTOParentGatePopup> dto);

    void show(IParentalControlDelegate* waiting) override;
    bool mayBuy(IParentalControlDelegate& button, Action& purchase) override;
    void hide(bool success);

    void onPopupClose() override;
    /// Without a look of its own the gate is not there for fingers.
    bool collides(float x, float y) override;

private:
    WeakPtr<IParentalControlDelegate> waiting; ///< null while nobody waits
    bool pressWaits = false;                   ///< with its press, and not only for a purchase
    WeakPtr<Action> purchase;                  ///< that waits
    bool answered = false;                     ///< by an adult, and nothing was bought for it yet
};

} // namespace pagemoor
