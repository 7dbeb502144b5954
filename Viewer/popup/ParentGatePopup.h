#pragma once

#include "DTO/widget/DTOParentGatePopup.h"
#include "Viewer/popup/SinglePMPopupDelegate.h"

namespace pagemoor {

/// Keeps children from what is meant for adults: it opens in place of a press, and lets that count once the
/// sum in it is answered (`ParentGateControl`). However else it closes, the press is forgotten.
class ParentGatePopup : public SinglePMPopupDelegate, public ParentGate {
public:
    ParentGatePopup(Page& page, Ptr<DTOParentGatePopup> dto);

    void show(IParentalControlDelegate* waiting) override;
    IParentalControlDelegate* getWaiting() const override { return waiting.get(); }
    void hide(bool success);

    void onPopupClose() override;
    /// Without a look of its own the gate is not there for fingers.
    bool collides(float x, float y) override;

private:
    WeakPtr<IParentalControlDelegate> waiting;
};

} // namespace pagemoor
