#include "DTO/item/DTOSprite.h"
#include "DTO/widget/DTOSimpleButton.h"

/// Functions for page designers, which are programs for book authors. They convert other items into buttons.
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
