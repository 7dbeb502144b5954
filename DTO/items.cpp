#include "DTO/families.h"
#include "DTO/records.h"

// clang-format off
#define CLASSES(X) \
    X(DTOCalculatedShape) \
    X(DTOConnectedShape) \
    X(DTOPageItem) \
    X(DTOPageItemBehavior) \
    X(DTOPageItemBlock) \
    X(DTOPageItemContainer) \
    X(DTOPageNavigationItem) \
    X(DTOPageSelector) \
    X(DTOPageSelectorItem) \
    X(DTOParticles) \
    X(DTOPath) \
    X(DTOPathByLanguage) \
    X(DTOPhotoPageNavigationItem) \
    X(DTOReferenceItemsPath) \
    X(DTOShape) \
    X(DTOShapeBoundingBox) \
    X(DTOShapeFromCache) \
    X(DTOSprite) \
    X(DTOSprite3D) \
    X(DTOSpriteAnchorPoint) \
    X(DTOSpriteBubble) \
    X(DTOSpriteFactory) \
    X(DTOSpriteFadeOut) \
    X(DTOSpriteFollowPath) \
    X(DTOSpriteSquares) \
    X(DTOSpriteWithGravity) \
    X(DTOTouchableArea)
// clang-format on

DEFINE_FAMILY(items, CLASSES)
