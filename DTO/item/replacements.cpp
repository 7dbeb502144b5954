#include "DTO/game/DTOMemoryCard.h"
#include "DTO/game/DTOPencil.h"
#include "DTO/game/DTOPianoKey.h"
#include "DTO/game/DTOPuzzlePiece.h"
#include "DTO/game/DTOSlidePuzzlePiece.h"
#include "DTO/game/DTOSwapPuzzlePiece.h"
#include "DTO/item/DTOCalculatedShape.h"
#include "DTO/item/DTOShapeBoundingBox.h"
#include "DTO/item/DTOSprite3D.h"
#include "DTO/motion/DTODrag.h"
#include "DTO/physics/DTOBehavior.h"
#include "DTO/store/DTOPurchaseButton.h"
#include "DTO/widget/DTOSimpleButton.h"

/// Items that a page designer makes of others.
namespace pagemoor {

using kiv::util::make;

namespace {

void takeLookOf(DTOSprite& item, const DTOSprite& sprite) {
    item.setImagePath(sprite.getImagePath());
    item.setScale_X(sprite.getScale_X());
    item.setScale_Y(sprite.getScale_Y());
}

} // namespace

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
    takeLookOf(*this, sprite);
    setScaleWhenPieceTouch(true);
    setHasRightPlace(true);
    setExecuteTouchEndedOnUpdate(false);
    setRightPlaceRadious(100);
    setDtoShape(make<DTOCalculatedShape>());
    setDtoTouchMove(make<DTODrag>());
}

DTOPianoKey::DTOPianoKey(const DTOSprite& sprite) {
    takePlaceOf(sprite);
    takeLookOf(*this, sprite);
}

DTOSlidePuzzlePiece::DTOSlidePuzzlePiece(const DTOSprite& sprite) {
    takePlaceOf(sprite);
    takeLookOf(*this, sprite);
    setDtoShape(make<DTOShapeBoundingBox>());
    setDtoTouchMove(make<DTODrag>());
}

DTOSwapPuzzlePiece::DTOSwapPuzzlePiece(const DTOSprite& sprite) {
    takePlaceOf(sprite);
    takeLookOf(*this, sprite);
    setDtoShape(make<DTOShapeBoundingBox>());
    setDtoTouchMove(nullptr);
}

DTOPencil::DTOPencil(const DTOSprite& sprite) {
    takePlaceOf(sprite);
    takeLookOf(*this, sprite);
    setDtoShape(make<DTOShapeBoundingBox>());
    setPencilColor({255, 255, 255, 255});
}

DTOMemoryCard::DTOMemoryCard(const DTOSprite& sprite) {
    takePlaceOf(sprite);
    auto side = [&](float distance) {
        auto image = make<DTOSprite3D>();
        image->setImagemPath(sprite.getImagePath());
        image->setZDistance(distance);
        return image;
    };
    setSpriteFront(side(1));
    setSpriteBehind(side(-1));
}

} // namespace pagemoor
