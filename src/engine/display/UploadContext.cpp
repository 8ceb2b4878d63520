#include "engine/display/UploadContext.h"

#include "engine/base/Log.h"

#define EGL_NO_X11
#include <EGL/egl.h>
#include <GLES3/gl3.h>

#include <mutex>

namespace engine
{

static std::mutex mutex; // guards what follows
static EGLDisplay display;
static EGLContext windowContext, uploadContext;

UploadContext::UploadContext()
{
    const std::lock_guard lock(mutex);
    display = eglGetCurrentDisplay();
    windowContext = eglGetCurrentContext();
}

UploadContext::~UploadContext()
{
    const std::lock_guard lock(mutex);
    if (uploadContext) eglDestroyContext(display, uploadContext);
    windowContext = uploadContext = EGL_NO_CONTEXT;
}

// Uses EGL itself: SDL makes no context current without a window, and a phone has only one.
static EGLContext create()
{
    EGLint wanted[] = {EGL_CONFIG_ID, 0, EGL_NONE}, found = 0;
    EGLConfig config = nullptr;
    eglQueryContext(display, windowContext, EGL_CONFIG_ID, &wanted[1]);
    eglChooseConfig(display, wanted, &config, 1, &found);
    constexpr EGLint VERSION[] = {EGL_CONTEXT_CLIENT_VERSION, 3, EGL_NONE};
    return eglCreateContext(display, config, windowContext, VERSION);
}

void UploadContext::use(const std::function<void()>& work)
{
    const std::lock_guard lock(mutex);
    if (!windowContext) return;
    if (!uploadContext) uploadContext = create(); // made only now, so that it does not hold up the program's start
    if (!uploadContext || !eglMakeCurrent(display, EGL_NO_SURFACE, EGL_NO_SURFACE, uploadContext)) {
        Log::info("window: no second GPU context, error ", eglGetError(), "; textures are uploaded as they are drawn");
        windowContext = EGL_NO_CONTEXT;
        return;
    }
    work();
    glBindTexture(GL_TEXTURE_2D, 0); // or the texture would stay in memory after its end
    glFinish();
    eglReleaseThread();
}

}
