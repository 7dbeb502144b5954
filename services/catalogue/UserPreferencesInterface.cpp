#include "services/catalogue/UserPreferencesInterface.h"

#include "platform/android/jni/UtilJni.h"
#include "services/catalogue/DBResponseManager.h"
#include "services/catalogue/WSProductInterface.h"
#include "services/shared/RunningBook.h"
#include "services/shared/StandaloneProductHandlerInterface.h"

#include <set>

namespace pagemoor {

namespace {

void removeStandaloneProducts(BSProducts& products) {
    std::erase_if(products, [](const auto& product) {
        return StandaloneProductHandlerInterface::hasStandaloneAppInstalled(product->inAppId);
    });
}

} // namespace

BSProducts UserPreferencesInterface::getPackProductList() {
    if (preferences().getPackProducts().empty()) updatePackProductListBasedOnUserProduts();
    BSProducts products;
    for (const auto& id : preferences().getPackProducts())
        if (auto product = DBResponseManager::getSingleProductFromCacheByInAppId(id))
            products.push_back(product);
    removeStandaloneProducts(products);
    return products;
}

BSProducts UserPreferencesInterface::getProductsToBuy() {
    std::set<std::string> taken;
    for (const auto& owned : {preferences().getPurchasedProducts(), preferences().getLoggedUserProducts()})
        taken.insert(owned.begin(), owned.end());
    auto products = DBResponseManager::getAvailableProducts();
    std::erase_if(products, [&](const auto& product) {
        return product->isFree || !product->isListed || taken.contains(product->inAppId) ||
               !DBResponseManager::isCurrentVersionAppOkForDownload(product->minVersion);
    });
    return products;
}

void UserPreferencesInterface::updatePackProductListBasedOnUserProduts() {
    auto products = getProductsToBuy();
    removeStandaloneProducts(products);
    std::vector<std::string> ids;
    for (const auto& product : products) ids.push_back(product->inAppId);
    preferences().setPackProducts(ids);
}

void UserPreferencesInterface::saveDownloadSpecificSettingsToUserSettings(const DTOBSDownload& download,
                                                                          const Ptr<DTOBSProduct>& product) {
    preferences().saveToDownloadedItems(download.downloadId);
    if (!product) return;
    preferences().saveDownloadedRecord(product->inAppId, product->jsonFromStore.getText());
    DBResponseManager::clearCatalogue();
    // The title is up to date now, because a complete download also contains all updates.
    preferences().saveProductHasUpdate(product->productId, false);
    preferences().saveBSVersionFromInstalledApp(product->productId, WSProductInterface::getAppVersion());
    preferences().saveResourceVersion(product->productId, download.resourceVersion);
}

void UserPreferencesInterface::invalidateCurrentVersion(const std::string& title,
                                                        const std::string& message) {
    preferences().invalidateCurrentVersion();
    showUncancelableDialogJni(title, message);
}

void UserPreferencesInterface::changeBadgesForCurrentApp(int change) {
    preferences().changeBadgesForApp(RunningBook::shared().getProductId(), change);
}

} // namespace pagemoor
