#include "DTO/game/DTOPianoKey.h"
#include "DTO/game/DTOPuzzlePiece.h"
#include "DTO/item/DTOCalculatedShape.h"
#include "DTO/motion/DTODrag.h"
#include "DTO/physics/DTOBehavior.h"
#include "DTO/store/DTOPurchaseButton.h"
#include "DTO/widget/DTOSimpleButton.h"

/// Items that a page designer makes of others.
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
    if (other.fieldBehavior) own(fieldBehavior, other.fieldBehavior);
    if (other.fieldDtoShape) own(fieldDtoShape, other.fieldDtoShape);
    if (other.fieldDtoTouchMove) own(fieldDtoTouchMove, other.fieldDtoTouchMove);
    for (const auto& action : other.fieldDtoActionList) addTo(fieldDtoActionList, action);
}

DTOBaseButton::DTOBaseButton(const DTOSprite& sprite) {
    takePlaceOf(sprite);
    setImageReleasedFilePath(sprite.getImagePath());
    setImagePressedFilePath(sprite.getImagePath());
}

void DTOPurchaseButton::takeOver(const DTOPurchaseButton& look) {
    const auto copied = look.backup();
    for (const Field* field : DTOPurchaseButton::recordClass().getFields())
        std::visit([&](const auto& slot) { this->*slot.member = (*copied).*slot.member; }, field->slot);
    identify(look.getId(), look.getName());
    adoptRecords();
}

DTOSimpleButton::DTOSimpleButton(const DTOBaseButton& button) {
    setId(button.getId());
    setImageInactiveFilePath(button.getImageInactiveFilePath());
    setImagePressedFilePath(button.getImagePressedFilePath());
    setImageReleasedFilePath(button.getImageReleasedFilePath());
}

DTOPuzzlePiece::DTOPuzzlePiece(const DTOSprite& sprite) {
    takePlaceOf(sprite);
    setImagePath(sprite.getImagePath());
    setScale_X(sprite.getScale_X());
    setScale_Y(sprite.getScale_Y());
    setScaleWhenPieceTouch(true);
    setHasRightPlace(true);
    setExecuteTouchEndedOnUpdate(false);
    setRightPlaceRadious(100);
    setDtoShape(kiv::util::make<DTOCalculatedShape>());
    setDtoTouchMove(kiv::util::make<DTODrag>());
}

DTOPianoKey::DTOPianoKey(const DTOSprite& sprite) {
    takePlaceOf(sprite);
    setImagePath(sprite.getImagePath());
    setScale_X(sprite.getScale_X());
    setScale_Y(sprite.getScale_Y());
}

} // namespace pagemoor
