#include "DTO/item/DTOPageItem.h"

/// Functions for page designers that convert one kind of item into another.
namespace pagemoor {

void DTOPageItem::takePlaceOf(const DTOPageItem& other) {
    identify(other.getId(), other.getName());
    setVisible(other.getVisible());
    setDepth(other.getDepth());
    setActive(other.getActive());
    setPositionX(other.getPositionX());
    setPositionY(other.getPositionY());
    setAnchorX(other.getAnchorX());
    setAnchorY(other.getAnchorY());
    setLanguage(other.getLanguage());
    setLocation(other.getLocation());
    for (const auto& action : other.fieldDtoActionList) addTo(fieldDtoActionList, action);
}

void DTOPageItem::takePartsOf(const DTOPageItem& other) {
    own(fieldBehavior, other.fieldBehavior);
    own(fieldDtoShape, other.fieldDtoShape);
    own(fieldDtoTouchMove, other.fieldDtoTouchMove);
}

} // namespace pagemoor
