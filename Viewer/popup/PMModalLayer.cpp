#include "Viewer/popup/PMModalLayer.h"

#include "Viewer/popup/PMPopup.h"

namespace pagemoor {

PMModalLayer::PMModalLayer(Page& page, Ptr<DTOPMModalLayer> description, IPopupOwner* owner, Point place)
    : Sprite(page, std::move(description)), owner(owner) {
    setPosition(place);
    setOpacityOfLooks(0);
    shapeWithoutDTO();
}

void PMModalLayer::appear() {
    fadeTo(255);
    setActive(true);
    blocking = true;
}

void PMModalLayer::fadeAway() { fadeTo(0); }
void PMModalLayer::letGo() { blocking = closesOnTap = false; }

void PMModalLayer::fadeTo(std::uint8_t opacity) {
    stopAllBaseActions();
    runBaseAction(engine::fadeTo(PMPopup::moveTime, opacity));
}

void PMModalLayer::onTouchEnded(Point point) {
    Sprite::onTouchEnded(point);
    auto held = owner.hold();
    if (held && closesOnTap && isUnder(point)) owner.get()->closePopupWithModal();
}

} // namespace pagemoor
