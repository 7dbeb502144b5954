#pragma once

#include "DTO/widget/DTOPMModalLayer.h"
#include "Viewer/plain/Sprite.h"
#include "Viewer/popup/IPopupOwner.h"

namespace pagemoor {

/// Lies between an open popup and the page: it takes all touches beside the popup, and such a touch closes
/// it.
class PMModalLayer : public Sprite {
public:
    PMModalLayer(Page& page, Ptr<DTOPMModalLayer> dto, IPopupOwner* owner, Point place);

    void appear();
    void fadeAway();
    /// The popup is closed: touches reach the page again.
    void letGo();
    /// A popup window that opens makes all in it active; this layer stays out of the way until its own popup
    /// opens.
    bool getActive() override { return blocking && Sprite::getActive(); }
    /// Off while the popup still opens, so that a second tap on its button does not close it again.
    void setClosesOnTap(bool closes) { closesOnTap = closes; }
    void onTouchEnded(Point point) override;

private:
    void fadeTo(std::uint8_t opacity);

    WeakPtr<IPopupOwner> owner;
    bool blocking = false, closesOnTap = false;
};

} // namespace pagemoor
