/*
 * Builds the default anchor point marker with fixed values: not visible, not active, excluded from
 * saving, and with a bounding box as its shape.
 */
#include "DTO/item/DTOSpriteAnchorPoint.h"

#include "DTO/item/DTOShapeBoundingBox.h"

namespace pagemoor {

using kiv::util::make;

Ptr<DTOSpriteAnchorPoint> DTOSpriteAnchorPoint::createDefaultDTO() {
    auto marker = make<DTOSpriteAnchorPoint>();
    marker->setImagePath("Controls/anchorPoint.png");
    marker->setVisible(0);
    marker->setActive(false);
    marker->setSaveEnabled(false);
    marker->setDtoShape(make<DTOShapeBoundingBox>());
    return marker;
}

} // namespace pagemoor
