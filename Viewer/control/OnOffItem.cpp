#include "Viewer/control/OnOffItem.h"

#include "services/shared/PMResourceManager.h"

namespace pagemoor {

OnOffItem::OnOffItem(Page& page, Ptr<DTOOnOffItem> record)
    : Sprite(page, record), on(record->getStartOn()),
      onImage(PMResourceManager::spriteFromFileOrSpriteSheet(record->getOnImage())),
      offImage(PMResourceManager::spriteFromFileOrSpriteSheet(record->getOffImage())) {
    if (getImageNode()) getImageNode()->setVisible(false); // this image only defines the size of the switch
    for (const auto& image : {onImage, offImage}) {
        if (!image) continue;
        image->setAnchorPoint({0, 0});
        if (getContentSize().isEmpty()) setContentSize(image->getContentSize());
        addChild(image);
    }
    shapeWithoutDTO();
    updateImages();
}

void OnOffItem::updateImages() {
    if (onImage) onImage->setVisible(on);
    if (offImage) offImage->setVisible(!on);
}

void OnOffItem::switchTo(bool isOn) {
    on = isOn;
    updateImages();
    auto record = getDTOAs<DTOOnOffItem>();
    forceRunActionById(on ? record->getActionWhenOn() : record->getActionWhenOff());
}

void OnOffItem::onTouchEnded(Point point) {
    // The touch counts even if it ends outside the switch. It does not count if the finger has scrolled or
    // zoomed the page, or if it is the second tap of a double tap.
    if (point.isFinite() && !wasContentScrolledByTouch() && !isSecondTap()) switchTo(!on);
}

} // namespace pagemoor
