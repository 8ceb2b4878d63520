#include "engine/display/SideContext.h"

#include "engine/base/Log.h"

#define EGL_NO_X11
#include <EGL/egl.h>
#include <GLES3/gl3.h>

#include <mutex>

namespace engine
{

static std::mutex mutex; // guards what follows
static EGLDisplay display;
static EGLContext windows, side;

SideContext::SideContext()
{
    const std::lock_guard lock(mutex);
    display = eglGetCurrentDisplay();
    windows = eglGetCurrentContext();
}

SideContext::~SideContext()
{
    const std::lock_guard lock(mutex);
    if (side) eglDestroyContext(display, side);
    windows = side = EGL_NO_CONTEXT;
}

// By EGL itself: SDL makes no context current without a window, and a phone has only one.
static EGLContext create()
{
    EGLint wanted[] = {EGL_CONFIG_ID, 0, EGL_NONE}, found = 0;
    EGLConfig config = nullptr;
    eglQueryContext(display, windows, EGL_CONFIG_ID, &wanted[1]);
    eglChooseConfig(display, wanted, &config, 1, &found);
    constexpr EGLint VERSION[] = {EGL_CONTEXT_CLIENT_VERSION, 3, EGL_NONE};
    return eglCreateContext(display, config, windows, VERSION);
}

void SideContext::use(const std::function<void()>& work)
{
    const std::lock_guard lock(mutex);
    if (!windows) return;
    if (!side) side = create(); // here, where it does not hold up the start
    if (!side || !eglMakeCurrent(display, EGL_NO_SURFACE, EGL_NO_SURFACE, side)) {
        Log::info("window: no second context, error ", eglGetError(), "; pictures are sent as they are drawn");
        windows = EGL_NO_CONTEXT;
        return;
    }
    work();
    glBindTexture(GL_TEXTURE_2D, 0); // or the picture would stay in memory after its end
    glFinish();
    eglReleaseThread();
}

}
