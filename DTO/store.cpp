#include "DTO/families.h"
#include "DTO/records.h"

// clang-format off
#define CLASSES(X) \
    X(DTOAppFeaturesView) \
    X(DTOBadge) \
    X(DTOBadgeName) \
    X(DTOBadgePopup) \
    X(DTOBanner) \
    X(DTOBannerContainer) \
    X(DTOBannerContainerFromDB) \
    X(DTOBannerFromDB) \
    X(DTOBannerThumbnail) \
    X(DTOBaseProductView) \
    X(DTOBookshelf) \
    X(DTOBookshelfContainer) \
    X(DTOBookshelfItem) \
    X(DTOBookshelfPopup) \
    X(DTOBookshelfPopupController) \
    X(DTOBookshelfPopupWindow) \
    X(DTOBookshelfProductDescription) \
    X(DTOBookshelfProductDetails) \
    X(DTOBookshelfScreenshotScroll) \
    X(DTOBookshelfScroll) \
    X(DTOBookshelfScrollItem) \
    X(DTOChallengeUser) \
    X(DTOChallengeUserItem) \
    X(DTOConnectionStatus) \
    X(DTOCrossMarketingController) \
    X(DTOCrossMarketingPopup) \
    X(DTODownloadItem) \
    X(DTOInAppPurchaseButton) \
    X(DTOLargeBanner) \
    X(DTOLeaderBoard) \
    X(DTOOfflineBookshelf) \
    X(DTOPackProductsView) \
    X(DTOProgressItem) \
    X(DTOPurchaseButton) \
    X(DTORestoreButton) \
    X(DTOScrollContainer) \
    X(DTOSingleProductView) \
    X(DTOSubscriptionProductsView) \
    X(DTOUrlPurchaseButton) \
    X(DTOWSItem)
// clang-format on

DEFINE_FAMILY(store, CLASSES)
