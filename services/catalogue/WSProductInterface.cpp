#include "services/catalogue/WSProductInterface.h"

#include "platform/android/jni/StoreJni.h"
#include "services/catalogue/DBResponseCache.h"
#include "services/catalogue/DBResponseManager.h"
#include "services/catalogue/PMRequestController.h"
#include "services/shared/RunningBook.h"

#include <utility>

namespace pagemoor {

namespace {

/// The language of the first list that is still on its way. A reply does not name its own.
std::string awaited;

} // namespace

void WSProductInterface::getSingleProductList() {
    if (awaited.empty()) awaited = RunningBook::shared().getLanguage();
    auto products = DBResponseManager::getSingleProductListFromCache();
    if (!products.empty()) PMRequestController::emitSingleProductListRequestSuccess(products, true);
    getSingleProductListJNI(RunningBook::shared().getLanguage(), products.empty(), true);
}

void WSProductInterface::onSingleProductList(const std::string& reply, bool fromServer) {
    const std::string language = std::exchange(awaited, {});
    if (!language.empty() && language != RunningBook::shared().getLanguage()) return getSingleProductList();
    DBResponseManager::parseSingleProductListResponse(reply, fromServer);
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
