#include "Viewer/control/OnOffItem.h"

#include "services/shared/PMResourceManager.h"

namespace pagemoor {

OnOffItem::OnOffItem(Page& page, Ptr<DTOOnOffItem> description)
    : Sprite(page, description), on(description->getStartOn()),
      onImage(PMResourceManager::spriteFromFileOrSpriteSheet(description->getOnImage())),
      offImage(PMResourceManager::spriteFromFileOrSpriteSheet(description->getOffImage())) {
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
    auto description = getDTOAs<DTOOnOffItem>();
    forceRunActionById(on ? description->getActionWhenOn() : description->getActionWhenOff());
}

void OnOffItem::onTouchEnded(Point point) {
    // The touch counts even if it ends outside the switch. It does not count if the finger has scrolled or
    // zoomed the page.
    if (point.isFinite() && !wasContentScrolledByTouch()) switchTo(!on);
}

} // namespace pagemoor
