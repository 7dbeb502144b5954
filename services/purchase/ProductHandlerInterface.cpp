#include "services/purchase/ProductHandlerInterface.h"

#include "engine/system/Files.h"
#include "platform/android/jni/StoreJni.h"
#include "services/catalogue/DBResponseManager.h"
#include "services/catalogue/TitlePaths.h"
#include "services/download/DownloadManager.h"
#include "services/preferences/UserPreferencesController.h"
#include "services/purchase/InAppPurchaseEventController.h"
#include "services/shared/PMResourceManager.h"
#include "services/shared/RunningBook.h"

namespace pagemoor {

ProductHandlerInterface& ProductHandlerInterface::sharedInstance() {
    static ProductHandlerInterface titles;
    return titles;
}

void ProductHandlerInterface::callUninstallProduct(const Ptr<DTOBSProduct>& product) {
    productToRemove = product;
    auto texts = RunningBook::shared().getTextDictionaryLang();
    std::string title = texts->getBOOKSHELF_UNINSTALL_APP_TITLE();
    if (product->details) title += ": " + product->details->title;
    std::string question = texts->getBOOKSHELF_UNINSTALL_APP_MESSAGE();
    // If the store does not offer the title any more, the question also says that the title cannot be
    // downloaded again.
    if (auto listed = DBResponseManager::getSingleProductFromCacheByInAppId(product->inAppId);
        !listed || !listed->available)
        question += "\n\n" + texts->getBOOKSHELF_NOT_AVAILABLE_TITLE();
    showUninstallConfirmationJNI(title, question, texts->getBOOKSHELF_UNINSTALL_APP_OK_BUTTON(),
                                 texts->getBOOKSHELF_UNINSTALL_APP_CANCEL_BUTTON());
}

Ptr<DTOBSProduct> ProductHandlerInterface::findIncludedLiteEdition(const DTOBSProduct& product) {
    auto lite = DBResponseManager::getSingleProductFromCacheByProductId(product.liteProductId);
    if (!lite || lite->bundleName == product.bundleName) return lite;
    const std::string own =
        PMResourceManager::getProductResourcesPath(TitlePaths(lite->bundleName).getUnpackedFolder());
    return engine::files::exists(own) ? nullptr : lite;
}

void ProductHandlerInterface::onUninstallOK() {
    auto product = std::exchange(productToRemove, nullptr);
    if (!product) return;
    const TitlePaths paths(product->bundleName);
    const std::string title = PMResourceManager::getFilePath(paths.getUnpackedFolder());
    if (title.empty()) return; // if the path is invalid, nothing is removed

    DownloadManager::sharedInstance().ignoreRemainingFiles(product->inAppId);
    // The files are deleted first. If the app ends after this step, the next start detects the missing files
    // and removes the title from the preferences.
    PMResourceManager::deleteContent(title);
    preferences().removeDownloadedProduct(product->inAppId);
    if (auto lite = findIncludedLiteEdition(*product)) {
        PMResourceManager::deleteContent(PMResourceManager::getProductResourcesPath(paths.getFolder()));
        preferences().removeDownloadedProduct(lite->inAppId);
    }
    DBResponseManager::clearCatalogue();
    InAppPurchaseEventController::EmitProductListChanged();
    showMessage(&Texts::getBOOKSHELF_UNINSTALL_APP_SUCCESS_TITLE,
                &Texts::getBOOKSHELF_UNINSTALL_APP_SUCCESS_MESSAGE);
}

} // namespace pagemoor
