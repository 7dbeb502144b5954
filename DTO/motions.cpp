#include "DTO/families.h"
#include "DTO/records.h"

// clang-format off
#define CLASSES(X) \
    X(DTOAnimateByRotation) \
    X(DTOAnimateByTranslation) \
    X(DTOAnimateByTranslationContainer) \
    X(DTOAnimateWhileTouched) \
    X(DTOCatapultShooting) \
    X(DTOColorByLinePaint) \
    X(DTOConnectDots) \
    X(DTODrag) \
    X(DTODragWithScale) \
    X(DTOFindingGamePaint) \
    X(DTOFlick) \
    X(DTOFollowTouch) \
    X(DTOFollowTouchPosition) \
    X(DTOIluminateArea) \
    X(DTOMazeByLine) \
    X(DTONotCollidesTouch) \
    X(DTOPMCircularScroll) \
    X(DTOPMHorizontalScroll) \
    X(DTOPMRotation) \
    X(DTOPMScroll) \
    X(DTOPMVerticalScroll) \
    X(DTOPaint) \
    X(DTOScroll) \
    X(DTOSpringEffect) \
    X(DTOTouchMove)
// clang-format on

DEFINE_FAMILY(motions, CLASSES)
