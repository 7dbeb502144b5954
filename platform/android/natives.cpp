#include "engine/Files.h"
#include "platform/android/PMJniHelper.h"
#include "utility/PMEventController.h"

using namespace pagemoor;

namespace {

std::string text(JNIEnv* env, jstring java) { return PMJniHelper::fromJava(env, java); }

} // namespace

/// What the Java side calls, by the path of its class below org/pagemoor/lib. Each hands its arguments to one
/// receiver. Java calls them on the rendering thread, but for those that only touch paths.
#define NATIVE(result, javaClass, name, ...)                                                                 \
    extern "C" JNIEXPORT result JNICALL Java_org_pagemoor_lib_##javaClass##_##name(                          \
        [[maybe_unused]] JNIEnv* env, jclass __VA_OPT__(, ) __VA_ARGS__)

NATIVE(void, PMHelper, nativeSetApkPath, jstring path) { engine::files::setResourceFolder(text(env, path)); }

NATIVE(void, jni_PMAppiraterJni, nativeClickedRateApp) { PMRateEventController::EmitClickedRateApp(); }
