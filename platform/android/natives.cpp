#include "DTO/book/DynamicPageLoader.h"
#include "DTO/util/BookFolder.h"
#include "Viewer/pm/book/ProductManager.h"
#include "Viewer/pm/book/page/BasePage.h"
#include "engine/Director.h"
#include "engine/EditBox.h"
#include "engine/Files.h"
#include "platform/android/CameraController.h"
#include "platform/android/DeviceServices.h"
#include "platform/android/PMJniHelper.h"
#include "utility/PMEventController.h"

using namespace pagemoor;

namespace {

std::string text(JNIEnv* env, jstring java) { return PMJniHelper::fromJava(env, java); }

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

NATIVE(void, PMHelper, nativeSetApkPath, jstring path) { engine::files::setResourceFolder(text(env, path)); }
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
