/// Replaces the parts of a phone's system that an app needs: views for drawing, and the system log. The
/// native functions that the desktop program provides for the Java side are replaced by functions that do
/// almost nothing.
#include <EGL/egl.h>
#include <GLES2/gl2.h>
#include <jni.h>

#include <chrono>
#include <cstring>
#include <string>

namespace {

EGLDisplay display;
EGLContext context;
EGLSurface surface;
std::string sounds;
int lines = 0;

} // namespace

extern "C" {

/// Opens a view with a new graphics context. Must be called on the thread that draws.
JNIEXPORT jboolean JNICALL Java_Reader_openView(JNIEnv*, jclass, jint width, jint height) {
    display = eglGetDisplay(EGL_DEFAULT_DISPLAY);
    EGLConfig config = nullptr;
    EGLint found = 0;
    const EGLint kind[] = {EGL_SURFACE_TYPE,
                           EGL_PBUFFER_BIT,
                           EGL_RENDERABLE_TYPE,
                           EGL_OPENGL_ES2_BIT,
                           EGL_RED_SIZE,
                           8,
                           EGL_ALPHA_SIZE,
                           8,
                           EGL_NONE};
    const EGLint version[] = {EGL_CONTEXT_CLIENT_VERSION, 2, EGL_NONE};
    const EGLint size[] = {EGL_WIDTH, width, EGL_HEIGHT, height, EGL_NONE};
    if (!eglInitialize(display, nullptr, nullptr) || !eglChooseConfig(display, kind, &config, 1, &found))
        return false;
    context = eglCreateContext(display, config, EGL_NO_CONTEXT, version);
    surface = eglCreatePbufferSurface(display, config, size);
    return jboolean(eglMakeCurrent(display, surface, surface, context));
}

JNIEXPORT void JNICALL Java_Reader_closeView(JNIEnv*, jclass) {
    eglMakeCurrent(display, EGL_NO_SURFACE, EGL_NO_SURFACE, EGL_NO_CONTEXT);
    eglDestroySurface(display, surface);
    eglDestroyContext(display, context);
}

/// Returns the colour of a pixel. The origin is the upper left corner.
JNIEXPORT jint JNICALL Java_Reader_pixel(JNIEnv*, jclass, jint x, jint y) {
    EGLint height = 0;
    GLubyte pixel[4] = {};
    eglQuerySurface(display, surface, EGL_HEIGHT, &height);
    glReadPixels(x, height - 1 - y, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, pixel);
    return pixel[3] << 24 | pixel[0] << 16 | pixel[1] << 8 | pixel[2];
}

JNIEXPORT int __android_log_write(int, const char* tag, const char*) {
    return lines += std::strcmp(tag, "pagemoor") == 0;
}
JNIEXPORT jint JNICALL Java_Reader_loggedLines(JNIEnv*, jclass) { return lines; }

JNIEXPORT jdouble JNICALL Java_org_pagemoor_desktop_Window_seconds(JNIEnv*, jclass) {
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}
JNIEXPORT jint JNICALL Java_org_pagemoor_desktop_Sounds_play(JNIEnv* env, jclass, jstring file) {
    const char* name = env->GetStringUTFChars(file, nullptr);
    sounds += name;
    env->ReleaseStringUTFChars(file, name);
    return 1;
}
JNIEXPORT jstring JNICALL Java_Reader_sounds(JNIEnv* env, jclass) {
    return env->NewStringUTF(sounds.c_str());
}

JNIEXPORT jfloat JNICALL Java_org_pagemoor_desktop_Video_seconds(JNIEnv*, jclass) { return 0; }
JNIEXPORT jstring JNICALL Java_org_pagemoor_desktop_Json_describeMistake(JNIEnv*, jclass) { return nullptr; }

#define SILENT(method)                                                                                       \
    JNIEXPORT jint JNICALL Java_org_pagemoor_desktop_##method(JNIEnv*, jclass) { return 0; }
SILENT(Window_showBusy)
SILENT(Sounds_load)
SILENT(Sounds_unload)
SILENT(Sounds_stop)
SILENT(Sounds_pause)
SILENT(Sounds_resume)
SILENT(Sounds_setGain)
SILENT(Sounds_end)
SILENT(Video_open)
SILENT(Video_close)
SILENT(Video_follow)
SILENT(Video_showGain)
SILENT(Video_showPlace)
SILENT(Camera_showPreview)
SILENT(Recorder_closeMicrophone)
}
