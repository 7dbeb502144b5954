#include "DTO/book/DynamicPageLoader.h"
#include "DTO/util/BookFolder.h"
#include "Viewer/pm/book/ProductManager.h"
#include "Viewer/pm/book/page/BasePage.h"
#include "engine/Director.h"
#include "engine/EditBox.h"
#include "engine/Files.h"
#include "platform/android/CameraController.h"
#include "platform/android/DeviceServices.h"
#include "platform/android/JavaDownload.h"
#include "platform/android/PMJniHelper.h"
#include "services/NetworkStatusInterface.h"
#include "services/ProductHandlerInterface.h"
#include "services/StoreMessages.h"
#include "services/account/WSUserInterface.h"
#include "services/account/WSVersionInterface.h"
#include "services/catalogue/DBResponseManager.h"
#include "services/catalogue/PMRequestController.h"
#include "services/download/DownloadManager.h"
#include "services/purchase/InAppPurchaseController.h"
#include "services/purchase/InAppPurchaseEventController.h"
#include "utility/PMEventController.h"
#include "utility/PMStringUtil.h"

using namespace pagemoor;

namespace {

std::string text(JNIEnv* env, jstring java) { return PMJniHelper::fromJava(env, java); }
/// Ids with a ";" after each.
std::vector<std::string> ids(JNIEnv* env, jstring java) { return PMStringUtil::Split(text(env, java), ';'); }

} // namespace

extern "C" JNIEXPORT jint JNICALL JNI_OnLoad(JavaVM* vm, void*) {
    PMJniHelper::setJavaVM(vm);
    engine::Services::install(std::make_unique<DeviceServices>());
    return JNI_VERSION_1_4;
}

/// What the Java side calls, by the path of its class below org/pagemoor/lib. Each hands its arguments to one
/// receiver. Java calls them on the rendering thread, but for those that only touch paths.
#define NATIVE(result, javaClass, name, ...)                                                                 \
    extern "C" JNIEXPORT result JNICALL Java_org_pagemoor_lib_##javaClass##_##name(                          \
        [[maybe_unused]] JNIEnv* env, jclass __VA_OPT__(, ) __VA_ARGS__)

// The first call of all, and where an app of its own begins, its own preferences do.
NATIVE(void, PMHelper, nativeSetApkPath, jstring path) {
    engine::files::setResourceFolder(text(env, path));
    DBResponseManager::forgetProducts();
}
NATIVE(void, PMHelper, nativeSetExternalAssetPath, jstring path) {
    engine::files::setExternalFolder(text(env, path));
}
NATIVE(jstring, PMHelper, nativeGetResourcePath) { return PMJniHelper::toJava(env, getProductFolder()); }

NATIVE(void, PMHelper, nativeHandleBackPressed) { engine::Director::shared().backKeyPressed(); }

// The keyboard pushes the picture up.
NATIVE(void, PMHelper, nativeMoveOpenGLLayer, jint y) {
    if (auto* scene = engine::Director::shared().getRunningScene()) scene->setPositionY(float(y));
}

// UTF-8. The field may have closed meanwhile.
NATIVE(void, PMHelper, nativeSetEditTextDialogResult, jbyteArray utf8) {
    std::string typed(std::size_t(utf8 ? env->GetArrayLength(utf8) : 0), '\0');
    if (!typed.empty())
        env->GetByteArrayRegion(utf8, 0, jsize(typed.size()), reinterpret_cast<jbyte*>(typed.data()));
    if (auto* field = engine::EditBox::getOpen()) field->answer(typed);
}

// Comes on a thread of its own, while pages are in use.
NATIVE(void, PMApplication, callbackOnLowMemory) {
    engine::Director::shared().perform([] {
        DynamicPageLoader::sharedInstance().removeUnusedPages(
            ProductManager::sharedInstance().getCurrentPageIndex());
    });
}

NATIVE(void, PMCamera, nativeSetSavedFilePath, jstring path) {
    CameraController::sharedInstance().setFilePath(text(env, path));
}
NATIVE(void, PMCamera, nativeDidFinishPickingMedia, jint angle) {
    CameraController::sharedInstance().didFinishPickingMedia(angle);
}

NATIVE(void, PMAccelerometer, onSensorChanged, jfloat x, jfloat y, jfloat z, jlong) {
    engine::Director::shared().accelerate(x, y, z);
}

NATIVE(void, jni_PMAppiraterJni, nativeClickedRateApp) { PMRateEventController::EmitClickedRateApp(); }

// --- Downloads

#define DOWNLOAD_NATIVE(name, receiver)                                                                      \
    NATIVE(void, jni_PMDownloadControllerJni, name, jobject download) {                                      \
        DownloadManager::sharedInstance().receiver(progressFromJava(env, download));                         \
    }
DOWNLOAD_NATIVE(doEmitDownloadWaitingInQueueToStart, downloadWaitingInQueue)
DOWNLOAD_NATIVE(doEmitDownloadStarted, downloadStarted)
DOWNLOAD_NATIVE(doEmitDownloadProgress, downloadProgress)
DOWNLOAD_NATIVE(doEmitDownloadFinished, downloadFinished)
DOWNLOAD_NATIVE(doEmitDownloadError, downloadFailed)

NATIVE(void, jni_PMDownloadControllerJni, doEmitInternetConnectivityChanged, jboolean connected) {
    PMDownloadController::EmitInternetConnectivityChanged(connected);
}
NATIVE(void, jni_PMResourceManagerJni, callbackOnDownloadListSuccessfullyRequested, jstring id,
       jstring folder, jobjectArray files) {
    PMDownloadController::EmitDownloadListSuccessfullyRequested(text(env, id), text(env, folder),
                                                                filesFromJava(env, files));
}
NATIVE(void, jni_PMResourceManagerJni, callbackOnDownloadListError, jstring id) {
    PMDownloadController::EmitDownloadListError(text(env, id));
}

// --- The catalogue

NATIVE(void, jni_PMWSProductJni, callbackGetProductList, jstring reply, jboolean, jboolean fromServer) {
    DBResponseManager::parseSingleProductListResponse(text(env, reply), fromServer);
}
NATIVE(void, jni_PMWSProductJni, callbackGetProductDetails, jstring reply, jboolean tellListeners,
       jboolean fromServer) {
    DBResponseManager::parseProductDetails(text(env, reply), tellListeners, fromServer);
}
NATIVE(void, jni_PMWSProductJni, callbackPriceFromStore, jstring sku, jfloat price) {
    PMRequestController::emitPriceSuccesfullyRequestedFromStore(text(env, sku), price);
}
NATIVE(void, jni_PMWSProductJni, callbackPriceFromStoreNotFound, jstring sku) {
    PMRequestController::emitProductRequestFromStoreNotFound(text(env, sku));
}
NATIVE(void, jni_PMWSVersionJni, callbackValidatedVersion, jboolean valid, jboolean fromServer) {
    WSVersionInterface::sharedInstance().onVersionValidated(valid, fromServer);
}
NATIVE(void, bookshelf_aws_web_WebServiceController, callbackOnBSVersionInvalid) {
    PMRequestController::emitAppVersionValidated(false);
}
NATIVE(void, bookshelf_aws_web_WebServiceController, callbackOnSSLPeerUnverifiedException) {
    StoreMessages::onSSLPeerUnverifiedException();
}
NATIVE(void, jni_PMNetworkStatusJni, nativeReachabilityChanged, jboolean reachable) {
    NetworkStatusInterface::sharedInstance().reachabilityChanged(reachable);
}

// --- Accounts

#define ACCOUNT_NATIVE(name, ...) NATIVE(void, jni_WSUserControllerJni, name __VA_OPT__(, ) __VA_ARGS__)

ACCOUNT_NATIVE(nativeLoginSuccess, jstring email, jstring titles, jboolean) {
    WSUserInterface::sharedInstance().loginSuccess(text(env, email), ids(env, titles));
}
ACCOUNT_NATIVE(nativeLoginFail, jstring message) {
    WSUserInterface::sharedInstance().loginFail(text(env, message));
}
ACCOUNT_NATIVE(nativeForgotPasswordSuccess) { WSUserInterface::sharedInstance().forgotPasswordSuccess(); }
ACCOUNT_NATIVE(nativeForgotPasswordFail, jstring message) {
    WSUserInterface::sharedInstance().forgotPasswordFail(text(env, message));
}
ACCOUNT_NATIVE(nativeRegisterUserSuccess, jstring email) {
    WSUserInterface::sharedInstance().registerUserSuccess(text(env, email));
}
ACCOUNT_NATIVE(nativeRegisterUserFail, jstring message) {
    WSUserInterface::sharedInstance().registerUserFail(text(env, message));
}
ACCOUNT_NATIVE(nativeChangePasswordSuccess) { WSUserInterface::sharedInstance().changePasswordSuccess(); }
ACCOUNT_NATIVE(nativeChangePasswordFail, jstring message) {
    WSUserInterface::sharedInstance().changePasswordFail(text(env, message));
}
ACCOUNT_NATIVE(nativeSyncBooksSuccess, jstring titles) {
    WSUserInterface::sharedInstance().syncBooksSuccess(ids(env, titles));
}
ACCOUNT_NATIVE(nativeSyncBooksFail, jstring message) {
    WSUserInterface::sharedInstance().syncBooksFail(text(env, message));
}

// --- Purchases

NATIVE(void, jni_PMInAppPurchaseJni, nativeOnProductRequested, jstring sku, jfloat price) {
    InAppPurchaseController::sharedController().onProductSuccessfullyRequested(text(env, sku), price);
}
NATIVE(void, jni_PMInAppPurchaseJni, onPurchaseSuccess, jstring sku, jstring purchase, jstring transaction) {
    InAppPurchaseController::sharedController().onPurchaseSuccess(text(env, sku), text(env, purchase),
                                                                  text(env, transaction));
}
NATIVE(void, jni_PMInAppPurchaseJni, onPurchaseFailed) {
    InAppPurchaseController::sharedController().onPurchaseFailed();
}
NATIVE(void, jni_PMInAppPurchaseJni, onProductsRestored, jstring skus, jboolean success) {
    InAppPurchaseController::sharedController().onProductsRestored(success, text(env, skus));
}
NATIVE(void, jni_PMInAppPurchaseJni, nativeEmitProductListChanged) {
    InAppPurchaseEventController::EmitProductListChanged();
}
NATIVE(void, jni_PMProductHandlerJni, onUninstallOK) {
    ProductHandlerInterface::sharedInstance().onUninstallOK();
}
