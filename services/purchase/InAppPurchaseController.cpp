#include "services/purchase/InAppPurchaseController.h"

#include "platform/android/jni/StoreJni.h"
#include "services/RunningBook.h"
#include "services/catalogue/DBResponseManager.h"
#include "services/catalogue/PMRequestController.h"
#include "services/preferences/UserPreferencesController.h"
#include "services/purchase/InAppPurchaseInterface.h"
#include "utility/GUID.h"

namespace pagemoor {

InAppPurchaseController& InAppPurchaseController::sharedController() {
    static InAppPurchaseController controller;
    return controller;
}

void InAppPurchaseController::requestProducts(const std::vector<std::string>& ids) {
    setSKUListJNI(ids);
    queryInventoryAsyncJNI();
}

void InAppPurchaseController::purchaseProduct(const std::string& id, IWSResponse* receiver) {
    pending.waitFor(receiver);
    launchPurchaseJNI(id, 0, kiv::util::GUID::newUUID());
}

void InAppPurchaseController::restoreProducts(const std::string& title, const std::string& message,
                                              IWSResponse* receiver) {
    pending.waitFor(receiver);
    std::vector<std::string> ids;
    for (const auto& product : DBResponseManager::getSingleProductListFromCache())
        ids.push_back(product->inAppId);
    auto texts = RunningBook::shared().getTextDictionaryLang();
    showRestoreDialogJNI(UserPreferencesController::serializeList(ids), title, message, texts->getYES(),
                         texts->getNO());
}

float InAppPurchaseController::getPriceFromInAppPurchase(const std::string& id) const {
    auto price = prices.find(id);
    return price == prices.end() ? 0 : price->second;
}

void InAppPurchaseController::onProductSuccessfullyRequested(const std::string& id, float price) {
    prices[id] = price;
    PMRequestController::emitInAppPurchaseSuccesfullyRequested(id, price);
}

void InAppPurchaseController::onPurchaseSuccess(const std::string& id, const std::string& purchase,
                                                const std::string& transaction) {
    InAppPurchaseInterface::sharedInstance().updatePurchaseStatus(EPurchaseStatus::Purchased, id, purchase,
                                                                  transaction);
    pending.succeed();
}

void InAppPurchaseController::onPurchaseFailed() {
    InAppPurchaseInterface::sharedInstance().updatePurchaseStatus(EPurchaseStatus::Failed, {});
    pending.fail({}, {}); // the reader was told
}

void InAppPurchaseController::onProductsRestored(bool success, const std::string& ids) {
    if (!success) return pending.fail({}, {});
    UserPreferencesController::sharedController().setFirstRestore();
    for (const auto& id : UserPreferencesController::deserializeList(ids))
        InAppPurchaseInterface::sharedInstance().updatePurchaseStatus(EPurchaseStatus::Restored, id);
    pending.succeed();
}

} // namespace pagemoor
