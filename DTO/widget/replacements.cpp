#include "DTO/item/DTOSprite.h"
#include "DTO/widget/DTOSimpleButton.h"

/// Functions with which authoring tools convert other items into buttons.
namespace pagemoor {

DTOBaseButton::DTOBaseButton(const DTOSprite& sprite) {
    copyIdentityAndPosition(sprite);
    copyBodyAndShape(sprite);
    setImageReleasedFilePath(sprite.getImagePath());
    setImagePressedFilePath(sprite.getImagePath());
}

DTOSimpleButton::DTOSimpleButton(const DTOBaseButton& button) {
    setId(button.getId());
    setImageInactiveFilePath(button.getImageInactiveFilePath());
    setImagePressedFilePath(button.getImagePressedFilePath());
    setImageReleasedFilePath(button.getImageReleasedFilePath());
}

} // namespace pagemoor
