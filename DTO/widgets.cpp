#include "DTO/families.h"
#include "DTO/records.h"

// clang-format off
#define CLASSES(X) \
    X(DTOAnimateButton) \
    X(DTOBaseButton) \
    X(DTOBlockItem) \
    X(DTOCheckBox) \
    X(DTOChooseSpriteBubble) \
    X(DTOClippingArea) \
    X(DTOClosePopupButton) \
    X(DTOCoverToolBar) \
    X(DTOForm) \
    X(DTOItemGroup) \
    X(DTOItemScroll) \
    X(DTOItemScrollBar) \
    X(DTOLine) \
    X(DTOLockButton) \
    X(DTOMenuItem) \
    X(DTOMenuLanguage) \
    X(DTOMenuOptionItem) \
    X(DTOMenuOptions) \
    X(DTOMuteButton) \
    X(DTOPMModalLayer) \
    X(DTOPMPopup) \
    X(DTOPMPopupContainer) \
    X(DTOPMPopupDelegate) \
    X(DTOPMPopupNavigation) \
    X(DTOPMPopupWindow) \
    X(DTOPMScrollBar) \
    X(DTOPMScrollContainer) \
    X(DTOPMScrollContainerSnap) \
    X(DTOParentGateControl) \
    X(DTOParentGateLiteralDigits) \
    X(DTOParentGatePopup) \
    X(DTOPauseMenu) \
    X(DTOPopupWindow) \
    X(DTOPositionIndicator) \
    X(DTORatePopup) \
    X(DTOScrollBar) \
    X(DTOSimpleButton) \
    X(DTOSinglePMPopupDelegate) \
    X(DTOSlideButton) \
    X(DTOSlideWindow) \
    X(DTOSlideWindowContainer) \
    X(DTOSlidingToolBar) \
    X(DTOTextBox) \
    X(DTOUrlButton) \
    X(DTOWindowButton) \
    X(DTOWindowToolBar)
// clang-format on

DEFINE_FAMILY(widgets, CLASSES)
