#include "DTO/families.h"
#include "DTO/records.h"

// clang-format off
#define CLASSES(X) \
    X(DTOBook) \
    X(DTOBookCover) \
    X(DTOBookNode) \
    X(DTOBookPage) \
    X(DTODownloadWaitPage) \
    X(DTOFilePathPage) \
    X(DTOFilePathPageList) \
    X(DTOFontDefinition) \
    X(DTOFontDefinitionList) \
    X(DTOImagePageTransition) \
    X(DTOLabelDefinition) \
    X(DTOOffsetByResolution) \
    X(DTOPage) \
    X(DTOPageAttributes) \
    X(DTOPageTransition) \
    X(DTOProduct) \
    X(DTOResolutionPolicy) \
    X(DTOResolutions) \
    X(DTOScreenShotPageTransition) \
    X(DTOSlidingMenu) \
    X(DTOSpriteSheet) \
    X(DTOTableVersion) \
    X(DTOTemplatePage) \
    X(DTOTemplatePagesList) \
    X(DTOThumbnail) \
    X(DTOVariable) \
    X(DTOVariableList)
// clang-format on

DEFINE_FAMILY(book, CLASSES)
