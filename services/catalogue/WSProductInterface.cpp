#include "services/catalogue/WSProductInterface.h"

#include "platform/android/jni/StoreJni.h"
#include "services/RunningBook.h"
#include "services/catalogue/DBResponseCache.h"
#include "services/catalogue/DBResponseManager.h"
#include "services/catalogue/PMRequestController.h"

namespace pagemoor {

void WSProductInterface::getSingleProductList() {
    auto products = DBResponseManager::getSingleProductListFromCache();
    if (!products.empty()) PMRequestController::emitSingleProductListRequestSuccess(products, true);
    getSingleProductListJNI(RunningBook::shared().getLanguage(), products.empty(), true);
}

void WSProductInterface::getProductDetails(const std::string& productId) {
    std::string details =
        DBResponseCache::getProductDetailsJSON(productId, RunningBook::shared().getLanguage());
    if (!details.empty())
        DBResponseManager::parseProductDetails(DBResponseManager::getSuccessResponse(details, false), true,
                                               false);
    // Who has seen the old ones is not told of the new.
    getProductDetailsJNI(productId, details.empty(), true);
}

void WSProductInterface::getPriceFromItunes(const std::string& sku) { getPriceFromStoreJni(sku); }
std::string WSProductInterface::getAppVersion() { return getVersionStringJni(); }
std::string WSProductInterface::getAppIdentifier() { return getPackageNameJni(); }

} // namespace pagemoor
