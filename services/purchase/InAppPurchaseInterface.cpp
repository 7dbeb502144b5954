#include "services/purchase/InAppPurchaseInterface.h"

#include "platform/android/Analytics.h"
#include "platform/android/jni/StoreJni.h"
#include "services/NetworkStatusInterface.h"
#include "services/RunningBook.h"
#include "services/catalogue/DBResponseManager.h"
#include "services/download/DownloadManager.h"
#include "services/preferences/UserPreferencesInterface.h"
#include "services/purchase/InAppPurchaseController.h"
#include "services/purchase/InAppPurchaseEventController.h"
#include "services/purchase/WSTransactionInterface.h"
#include "services/usage/PMAnalytics.h"
#include "utility/Log.h"

namespace pagemoor {

using kiv::util::log::Log;

namespace {

InAppPurchaseController& billing() { return InAppPurchaseController::sharedController(); }
UserPreferencesController& preferences() { return UserPreferencesController::sharedController(); }

} // namespace

InAppPurchaseInterface& InAppPurchaseInterface::sharedInstance() {
    static InAppPurchaseInterface shop;
    return shop;
}

void InAppPurchaseInterface::requestProducts(const std::vector<std::string>& ids) {
    billing().requestProducts(ids);
}
void InAppPurchaseInterface::requestProducts(const BSProducts& products) {
    std::vector<std::string> ids;
    for (const auto& product : products) ids.push_back(product->inAppId);
    requestProducts(ids);
}
void InAppPurchaseInterface::getPriceFromInAppPurchase(const std::string& id) { getPriceFromStoreJni(id); }

void InAppPurchaseInterface::purchaseProduct(const std::string& id, IWSResponse* receiver) {
    Log::WriteInfo("InAppPurchaseInterface::purchaseProduct - SKU: " + id);
    if (!NetworkStatusInterface::sharedInstance().isServerAlive())
        return showMessage(&Texts::getBOOKSHELF_BLANCK_FIELDS_TITLE,
                           &Texts::getBOOKSHELF_PURCHASE_ERROR_MESSAGE);
    if (id.empty()) return Log::WriteError("There is no product to buy: no purchase button was touched.");
    hasToDownload = true;
    billing().purchaseProduct(id, receiver);
}

void InAppPurchaseInterface::downloadSingleProduct(const Ptr<DTOBSProduct>& product) {
    if (product) DownloadManager::sharedInstance().downloadProduct(*product);
}

void InAppPurchaseInterface::restoreProducts(IWSResponse* receiver) {
    auto texts = RunningBook::shared().getTextDictionaryLang();
    restoreProducts(receiver, texts->getBOOKSHELF_RESTORE_TITLE(), texts->getBOOKSHELF_RESTORE_MESSAGE(),
                    false);
}
void InAppPurchaseInterface::restoreProducts(IWSResponse* receiver, const std::string& title,
                                             const std::string& message, bool downloadToo) {
    hasToDownload = downloadToo;
    billing().restoreProducts(title, message, receiver);
}

bool InAppPurchaseInterface::hasAlreadyRestored() const { return preferences().hasAlreadyRestored(); }
void InAppPurchaseInterface::setLockStatus(bool locked) { preferences().setLock(locked); }

void InAppPurchaseInterface::updatePurchaseStatus(EPurchaseStatus status, const std::string& id,
                                                  const std::string& purchase,
                                                  const std::string& transaction) {
    if (status == EPurchaseStatus::Failed)
        showMessage(&Texts::getBOOKSHELF_PURCHASE_ERROR_TITLE, &Texts::getBOOKSHELF_PURCHASE_ERROR_MESSAGE);
    if (status == EPurchaseStatus::Failed || status == EPurchaseStatus::Cancelled) return;

    const auto before = std::exchange(lastStatus, status);
    if (status != EPurchaseStatus::Purchased && status != EPurchaseStatus::Restored) {
        if (before == EPurchaseStatus::Interrupted) purchaseProduct(id, nullptr);
        return;
    }
    // What is bought again costs nothing.
    const bool isNew = std::ranges::count(preferences().getPurchasedProducts(), id) == 0;
    if (auto product = DBResponseManager::getProductFromCacheByInAppId(id))
        keepProduct(status, product, purchase);
    else
        preferences().saveToPurchasedProductsList(id);
    if (status == EPurchaseStatus::Purchased && !purchase.empty() && !transaction.empty())
        GoogleAnalytics::RecordTransaction();
    InAppPurchaseEventController::EmitProductListChanged();
    if (status == EPurchaseStatus::Purchased && isNew)
        PMAnalytics::sharedInstance().addRevenue(billing().getPriceFromInAppPurchase(id));
}

void InAppPurchaseInterface::keepProduct(EPurchaseStatus status, const Ptr<DTOBaseProduct>& product,
                                         const std::string& purchase) {
    if (auto title = kiv::util::cast<DTOBSProduct>(product)) {
        preferences().saveToPurchasedProductsList(title->inAppId);
        if (hasToDownload) downloadSingleProduct(title);
    } else if (auto pack = kiv::util::cast<DTOPackProduct>(product)) {
        keepPack(status, *pack, purchase);
    } else if (auto subscription = kiv::util::cast<DTOSubscriptionProduct>(product)) {
        if (status == EPurchaseStatus::Purchased)
            preferences().saveToPurchasedProductsList(subscription->subscriptionId);
    }
    UserPreferencesInterface::updatePackProductListBasedOnUserProduts();
}

void InAppPurchaseInterface::keepPack(EPurchaseStatus status, const DTOPackProduct& pack,
                                      const std::string& purchase) {
    std::vector<std::string> ids;
    for (const auto& title : UserPreferencesInterface::getPackProductList()) {
        if (hasToDownload) downloadSingleProduct(title);
        ids.push_back(title->productId);
        preferences().saveToLoggedUserProductsList(title->inAppId);
    }
    if (status == EPurchaseStatus::Purchased)
        WSTransactionInterface::registerPack(pack.packId, purchase, ids);
}

} // namespace pagemoor
