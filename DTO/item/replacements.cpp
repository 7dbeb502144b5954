/*
 * Copies groups of values from one item to another, so that an item of a different kind can take
 * over the identity, position, actions, body and shape of the first one.
 */
#include "DTO/item/DTOPageItem.h"

/// Functions with which authoring tools convert one kind of item into another.
namespace pagemoor {

void DTOPageItem::copyIdentityAndPosition(const DTOPageItem& other) {
    setIdAndName(other.getId(), other.getName());
    setVisible(other.getVisible());
    setDepth(other.getDepth());
    setActive(other.getActive());
    setPositionX(other.getPositionX());
    setPositionY(other.getPositionY());
    setAnchorX(other.getAnchorX());
    setAnchorY(other.getAnchorY());
    setLanguage(other.getLanguage());
    setLocation(other.getLocation());
    // The list is not cleared first, so actions that this item already has stay in front of the
    // added ones.
    for (const auto& action : other.fieldDtoActionList) addTo(fieldDtoActionList, action);
}

void DTOPageItem::copyBodyAndShape(const DTOPageItem& other) {
    setOwnedRecord(fieldBehavior, other.fieldBehavior);
    setOwnedRecord(fieldDtoShape, other.fieldDtoShape);
    setOwnedRecord(fieldDtoTouchMove, other.fieldDtoTouchMove);
}

} // namespace pagemoor
