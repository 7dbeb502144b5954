#include "services/catalogue/WSProductInterface.h"

#include "platform/android/jni/StoreJni.h"
#include "services/catalogue/DBResponseCache.h"
#include "services/catalogue/DBResponseManager.h"
#include "services/catalogue/PMRequestController.h"
#include "services/shared/RunningBook.h"

#include <algorithm>
#include <vector>

namespace pagemoor {

namespace {

/// The languages of the lists that are on their way. A reply does not name its own.
std::vector<std::string> awaited;

} // namespace

void WSProductInterface::getSingleProductList() {
    awaited.push_back(RunningBook::shared().getLanguage());
    auto products = DBResponseManager::getSingleProductListFromCache();
    if (!products.empty()) PMRequestController::emitSingleProductListRequestSuccess(products, true);
    getSingleProductListJNI(RunningBook::shared().getLanguage(), products.empty(), true);
}

void WSProductInterface::onSingleProductList(const std::string& reply, bool fromServer) {
    // Some never come, so among several languages nobody knows which one this is.
    const bool isKnown =
        std::ranges::count(awaited, RunningBook::shared().getLanguage()) == std::ssize(awaited);
    if (!awaited.empty()) awaited.erase(awaited.begin());
    if (!isKnown) return getSingleProductList();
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
