#pragma once

#include "DTO/widget/DTOParentGatePopup.h"
#include "Viewer/popup/SinglePMPopupDelegate.h"

namespace pagemoor {

/// Keeps children from what is meant for adults: it opens in place of a press, asks for the answer to a sum,
/// and lets the press count when that is right. However else it closes, the press is forgotten.
class ParentGatePopup : public SinglePMPopupDelegate {
public:
    ParentGatePopup(Page& page, Ptr<DTOParentGatePopup> dto);

    /// False when the page has no gate with that id: then nothing keeps the press from counting.
    static bool show(const Page& page, const std::string& gateId, IParentalControlDelegate* waiting);
    void show(IParentalControlDelegate* waiting);
    void hide(bool success);

    void onPopupClose() override;
    /// Without a look of its own the gate is not there for fingers.
    bool collides(float x, float y) override;

private:
    WeakPtr<IParentalControlDelegate> waiting;
};

} // namespace pagemoor
