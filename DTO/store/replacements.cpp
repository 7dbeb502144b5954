#include "DTO/item/DTOSprite.h"
#include "DTO/store/DTOBadge.h"
#include "DTO/store/DTOPurchaseButton.h"

/// Functions with which authoring tools create purchase buttons and badges from other items.
namespace pagemoor {

void DTOPurchaseButton::copyFieldsFrom(const DTOPurchaseButton& other) {
    setIdAndName(other.getId(), other.getName());
    copyCommonFieldsFrom(*other.backup(), DTOPurchaseButton::recordClass(), 0);
}

DTOBadge::DTOBadge(const DTOSprite& sprite) {
    auto image = sprite.copy();
    setImage(image);
    image->afterCopy(false);
}

} // namespace pagemoor
