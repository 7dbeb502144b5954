#include "engine/picture/SideContext.h"

#include "engine/picture/Card.h"

#include <EGL/egl.h>
#include <GLES2/gl2.h>

namespace engine {

SideContext::Home SideContext::here() {
    // Where the processor plays the card, the driver reads what another context left unfinished, and ends the
    // program now and then.
    if (card::isPlayedByProcessor()) return {};
    return {eglGetCurrentDisplay(), eglGetCurrentContext()};
}

SideContext::SideContext(Home home) : display(home.display) {
    if (!home.context) return;
    EGLint settings = 0, version = 0, found = 0;
    eglQueryContext(display, home.context, EGL_CONFIG_ID, &settings);
    eglQueryContext(display, home.context, EGL_CONTEXT_CLIENT_VERSION, &version);
    const EGLint theSame[] = {EGL_CONFIG_ID, settings, EGL_NONE};
    EGLConfig config = nullptr;
    if (!eglChooseConfig(display, theSame, &config, 1, &found) || found == 0) return;
    const EGLint kind[] = {EGL_CONTEXT_CLIENT_VERSION, version, EGL_NONE};
    context = eglCreateContext(display, config, home.context, kind);
    // It draws nowhere, which not every system allows.
    if (!context || eglMakeCurrent(display, EGL_NO_SURFACE, EGL_NO_SURFACE, context)) return;
    eglDestroyContext(display, context);
    context = nullptr;
}

SideContext::~SideContext() {
    if (!context) return;
    eglMakeCurrent(display, EGL_NO_SURFACE, EGL_NO_SURFACE, EGL_NO_CONTEXT);
    eglDestroyContext(display, context);
}

void SideContext::finish() const {
    glBindTexture(GL_TEXTURE_2D, 0);
    glFinish();
}

} // namespace engine
