#include "Viewer/control/OnOffItem.h"

#include "services/shared/PMResourceManager.h"

namespace pagemoor {

OnOffItem::OnOffItem(Page& page, Ptr<DTOOnOffItem> description)
    : Sprite(page, description), on(description->getStartOn()),
      onImage(PMResourceManager::spriteFromFileOrSpriteSheet(description->getOnImage())),
      offImage(PMResourceManager::spriteFromFileOrSpriteSheet(description->getOffImage())) {
    if (getBaseImage()) getBaseImage()->setVisible(false); // it only says how large the switch is
    for (const auto& image : {onImage, offImage}) {
        if (!image) continue;
        image->setAnchorPoint({0, 0});
        if (getContentSize().isEmpty()) setContentSize(image->getContentSize());
        addChild(image);
    }
    shapeWithoutDTO();
    show();
}

void OnOffItem::show() {
    if (onImage) onImage->setVisible(on);
    if (offImage) offImage->setVisible(!on);
}

void OnOffItem::turn(bool isOn) {
    on = isOn;
    show();
    auto description = getDTOAs<DTOOnOffItem>();
    forceRunActionById(on ? description->getActionWhenOn() : description->getActionWhenOff());
}

void OnOffItem::onTouchEnded(Point point) {
    // It need not end on the switch, but a finger that went on to scroll or zoom has not touched it.
    if (point.isFinite() && !hasScrolled()) turn(!on);
}

} // namespace pagemoor
