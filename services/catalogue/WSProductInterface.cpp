#include "services/catalogue/WSProductInterface.h"

#include "platform/android/jni/StoreJni.h"
#include "services/catalogue/DBResponseCache.h"
#include "services/catalogue/DBResponseManager.h"
#include "services/catalogue/PMRequestController.h"
#include "services/shared/RunningBook.h"
#include "utility/Clock.h"

#include <algorithm>
#include <vector>

namespace pagemoor {

namespace {

/// The time in seconds after which a request without a reply is discarded.
constexpr int maxResponseTime = 60;

/// A request for the list of titles. Its language is stored, because the reply does not contain the language.
struct Request {
    std::string language;
    std::int64_t startTime;
};
std::vector<Request> pendingRequests;

} // namespace

void WSProductInterface::getSingleProductList() {
    const auto now = kiv::util::Clock::seconds();
    std::erase_if(pendingRequests,
                  [&](const auto& request) { return now - request.startTime > maxResponseTime; });
    pendingRequests.push_back({RunningBook::shared().getLanguage(), now});
    auto products = DBResponseManager::getSingleProductListFromCache();
    if (!products.empty()) PMRequestController::emitSingleProductListRequestSuccess(products, true);
    getSingleProductListJNI(RunningBook::shared().getLanguage(), products.empty(), true);
}

void WSProductInterface::onProductListReceived(const std::string& reply, bool fromServer) {
    // The reply does not contain its language. If a pending request was for another language, this reply may
    // belong to that request. The reply is then ignored, and the list is requested again.
    const bool isKnown = std::ranges::count(pendingRequests, RunningBook::shared().getLanguage(),
                                            &Request::language) == std::ssize(pendingRequests);
    if (!pendingRequests.empty()) pendingRequests.erase(pendingRequests.begin());
    if (!isKnown) return getSingleProductList();
    DBResponseManager::parseSingleProductListResponse(reply, fromServer);
}

void WSProductInterface::getProductDetails(const std::string& productId) {
    std::string details =
        DBResponseCache::getProductDetailsJSON(productId, RunningBook::shared().getLanguage());
    if (!details.empty())
        DBResponseManager::parseProductDetails(DBResponseManager::getSuccessResponse(details, false), true,
                                               false);
    // If the listeners have already received the cached details, they are not notified of the details from
    // the server.
    getProductDetailsJNI(productId, details.empty(), true);
}

void WSProductInterface::getPriceFromItunes(const std::string& sku) { getPriceFromStoreJni(sku); }
std::string WSProductInterface::getAppVersion() { return getVersionStringJni(); }
std::string WSProductInterface::getAppIdentifier() { return getPackageNameJni(); }

} // namespace pagemoor
