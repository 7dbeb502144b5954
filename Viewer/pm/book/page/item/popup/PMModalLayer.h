#pragma once

#include "DTO/widget/DTOPMModalLayer.h"
#include "Viewer/pm/book/page/item/Sprite.h"
#include "Viewer/pm/book/page/item/popup/IPopupOwner.h"

namespace pagemoor {

/// Lies between an open popup and the page: it takes all touches beside the popup, and such a touch closes
/// it.
class PMModalLayer : public Sprite {
public:
    PMModalLayer(Ptr<DTOPMModalLayer> dto, IPopupOwner* owner, Point place);
    static Ptr<PMModalLayer> PMModalLayerWithDTO(Ptr<DTOPMModalLayer> dto, IPopupOwner* owner, Point place);

    void appear();
    void disappear();
    /// Off while the popup still opens, so that a second tap on its button does not close it again.
    void setClosesOnTap(bool closes) { closesOnTap = closes; }
    void onTouchEnded(Point point) override;

private:
    void fadeTo(std::uint8_t opacity);

    WeakPtr<IPopupOwner> owner;
    bool closesOnTap = false;
};

} // namespace pagemoor
