/*
 * Turns a plain sprite into a puzzle piece, pencil, piano key or memory card. Each constructor
 * first takes over the identity, position and actions, then the parts of the appearance that its
 * class uses. It finally sets a shape, either a new one that suits the game or the one of the
 * sprite, and the puzzle and slide pieces also get a drag record.
 */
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

/// Constructors with which authoring tools create parts of games from sprites.
namespace pagemoor {

using kiv::util::make;

namespace {

void copyImageAndScale(DTOSprite& item, const DTOSprite& sprite) {
    item.setImagePath(sprite.getImagePath());
    item.setScale_X(sprite.getScale_X());
    item.setScale_Y(sprite.getScale_Y());
}

} // namespace

DTOPuzzlePiece::DTOPuzzlePiece(const DTOSprite& sprite) {
    copyIdentityAndPosition(sprite);
    copyImageAndScale(*this, sprite);
    setRightPlaceRadious(100);
    setBehavior(sprite.getBehavior());
    // This shape follows the outline in the "Edges Set", while slide and swap pieces use a
    // bounding box.
    setDtoShape(make<DTOCalculatedShape>());
    setDtoTouchMove(make<DTODrag>());
}

DTOSlidePuzzlePiece::DTOSlidePuzzlePiece(const DTOSprite& sprite) {
    copyIdentityAndPosition(sprite);
    copyImageAndScale(*this, sprite);
    setBehavior(sprite.getBehavior());
    setDtoShape(make<DTOShapeBoundingBox>());
    setDtoTouchMove(make<DTODrag>());
}

DTOSwapPuzzlePiece::DTOSwapPuzzlePiece(const DTOSprite& sprite) {
    copyIdentityAndPosition(sprite);
    copyImageAndScale(*this, sprite);
    setBehavior(sprite.getBehavior());
    // There is no drag record here, unlike in the two constructors above.
    setDtoShape(make<DTOShapeBoundingBox>());
}

DTOPencil::DTOPencil(const DTOSprite& sprite) {
    copyIdentityAndPosition(sprite);
    copyImageAndScale(*this, sprite);
    setRotation(sprite.getRotation());
    setDtoShape(make<DTOShapeBoundingBox>());
}

DTOPianoKey::DTOPianoKey(const DTOSprite& sprite) {
    copyIdentityAndPosition(sprite);
    copyImageAndScale(*this, sprite);
    setDtoShape(sprite.getDtoShape());
}

DTOMemoryCard::DTOMemoryCard(const DTOSprite& sprite) {
    copyIdentityAndPosition(sprite);
    setDtoShape(sprite.getDtoShape());
    // Both sides show the same image and differ only in their distance, 1 for the front and -1 for
    // the back. Each call makes a new record, so the sides can be changed separately.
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
