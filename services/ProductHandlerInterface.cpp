#include "services/ProductHandlerInterface.h"

#include "platform/android/jni/StoreJni.h"
#include "services/RunningBook.h"
#include "services/catalogue/DBResponseManager.h"
#include "services/catalogue/TitlePaths.h"
#include "services/download/PMResourceManager.h"
#include "services/preferences/UserPreferencesController.h"
#include "services/purchase/InAppPurchaseEventController.h"

namespace pagemoor {

ProductHandlerInterface& ProductHandlerInterface::sharedInstance() {
    static ProductHandlerInterface titles;
    return titles;
}

void ProductHandlerInterface::callUninstallProduct(const Ptr<DTOBSProduct>& product) {
    asked = product;
    auto texts = RunningBook::shared().getTextDictionaryLang();
    showUninstallConfirmationJNI(
        texts->getBOOKSHELF_UNINSTALL_APP_TITLE(), texts->getBOOKSHELF_UNINSTALL_APP_MESSAGE(),
        texts->getBOOKSHELF_UNINSTALL_APP_OK_BUTTON(), texts->getBOOKSHELF_UNINSTALL_APP_CANCEL_BUTTON());
}

void ProductHandlerInterface::onUninstallOK() {
    auto product = std::exchange(asked, nullptr);
    if (!product) return;
    const TitlePaths paths(product->bundleName);
    const std::string title = PMResourceManager::getFilePath(paths.getOpened());
    if (title.empty()) return; // what cannot be found stays known

    auto& preferences = UserPreferencesController::sharedController();
    preferences.removeDownloadedProduct(product->inAppId);
    PMResourceManager::deleteContent(title);
    if (auto lite = DBResponseManager::getSingleProductFromCacheByProductId(product->liteProductId)) {
        PMResourceManager::deleteContent(PMResourceManager::getProductResourcesPath(paths.getFolder()));
        preferences.removeDownloadedProduct(lite->inAppId);
    }
    InAppPurchaseEventController::EmitProductListChanged();
    showMessage(&Texts::getBOOKSHELF_UNINSTALL_APP_SUCCESS_TITLE,
                &Texts::getBOOKSHELF_UNINSTALL_APP_SUCCESS_MESSAGE);
}

} // namespace pagemoor
