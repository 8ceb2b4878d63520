/*
 * Owns the SDL window, its OpenGL ES context and the painter, and links them to the stage shown.
 * The loop calls pump(), which hands each waiting SDL event to Inner::serve(); that deals with
 * system events itself and passes touches, keys and text on to the stage. draw() then renders if
 * the window is stale or the stage has changed. The stage is held weakly and may vanish while a
 * handler runs, so it is tested again between calls. Input is converted from window coordinates to
 * those of the stage, while drawing uses real pixels.
 */
#include "engine/io/Window.h"

#include "engine/base/Log.h"
#include "engine/base/Loop.h"
#include "engine/display/GpuTexture.h"
#include "engine/display/Painter.h"
#include "engine/display/Stage.h"
#include "engine/display/TapFilter.h"
#include "engine/display/UploadContext.h"

#include <GLES3/gl3.h>
#include <SDL.h>

namespace engine
{

struct Window::Inner {
    SDL_Window* window = nullptr;
    SDL_GLContext context = nullptr;
    std::optional<UploadContext> uploadContext;
    std::unique_ptr<Painter> painter;
    Weak<Stage> stage;
    std::optional<SDL_FingerID> finger; // the one whose touches count; others are ignored until it is lifted
    bool active = true, stale = false, mouseDown = false;
    Rect caret;

    // The size to draw and read back in. On a high-density screen it is larger than the size in
    // window coordinates, which events use.
    std::pair<int, int> pixels() const
    {
        int w = 0, h = 0;
        SDL_GL_GetDrawableSize(window, &w, &h);
        return {w, h};
    }
    Point onStage(int x, int y) const // from the window's own coordinates
    {
        int w = 1, h = 1;
        // A click at x = 400 in a window 800 wide lands at half of Stage::WIDTH. The std::max()
        // below prevents a division by zero if the size is reported as 0.
        SDL_GetWindowSize(window, &w, &h);
        return {float(x) * Stage::WIDTH / float(std::max(1, w)), float(y) * Stage::HEIGHT / float(std::max(1, h))};
    }
    void setActive(Window& owner, bool now);
    void serve(Window& owner, const SDL_Event& e);
    void serveTouch(const SDL_Event& e);
    void serveKey(const SDL_Event& e);
    void placeCaret();
};

Window::Window(const Options& options) : _inner(std::make_unique<Inner>())
{
    const auto fail = [](const char* what) { throw std::runtime_error(text(what, ": ", SDL_GetError())); };
    // Without these two hints SDL would also report a finger as a mouse and the mouse as a finger,
    // and serveTouch(), which handles both kinds, would pass one press on twice.
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    // Lets Android's back button arrive as the key SDLK_AC_BACK, which serve() turns into
    // backPressed.
    SDL_SetHint(SDL_HINT_ANDROID_TRAP_BACK_BUTTON, "1");
    SDL_SetHint(SDL_HINT_ORIENTATIONS, "LandscapeLeft LandscapeRight");
    // Long compositions then come whole as SDL_TEXTEDITING_EXT instead of being cut to the fixed
    // buffer of SDL_TEXTEDITING; serveKey() takes both.
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");
    SDL_SetHint(SDL_HINT_IME_SHOW_UI, "1");
    SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
    SDL_SetHint(SDL_HINT_VIDEO_X11_FORCE_EGL, "1"); // as on a phone; the upload context needs EGL
    if (SDL_InitSubSystem(SDL_INIT_VIDEO)) fail("no display");
    // SDL reads these attributes when it creates the window and the context, so they must be set
    // before both.
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
    // One missing side is enough: 800 x 0 means the whole screen too.
    const bool whole = options.width <= 0 || options.height <= 0;
    // If no display answers, SDL takes a driver that shows nothing: enough for a test, not for a player.
    if (whole && !SDL_GetHint(SDL_HINT_VIDEODRIVER) && SDL_GetCurrentVideoDriver() == std::string_view("offscreen"))
        throw std::runtime_error("no display answers");
    SDL_DisplayMode size{0, options.width, options.height, 0, nullptr};
    if (whole && SDL_GetDesktopDisplayMode(0, &size)) fail("no screen"); // the size matters: not every system enlarges a smaller window
    _inner->window =
        SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.w, size.h,
                         SDL_WINDOW_OPENGL | SDL_WINDOW_ALLOW_HIGHDPI | (whole ? SDL_WINDOW_FULLSCREEN_DESKTOP : SDL_WINDOW_RESIZABLE));
    if (!_inner->window) fail("no window");
    _inner->context = SDL_GL_CreateContext(_inner->window);
    if (!_inner->context) fail("no OpenGL ES 3");
    SDL_GL_SetSwapInterval(1);
    SDL_StopTextInput(); // until a text input has the focus
    // Made once the context exists, and released before it in the destructor.
    _inner->uploadContext.emplace();
    _inner->painter = std::make_unique<Painter>();
}

Window::~Window()
{
    // The reverse of construction: what uses the GPU goes first, then the context, then the window
    // to which it belongs.
    _inner->uploadContext.reset();
    _inner->painter = nullptr;
    GpuTexture::gpuLost();
    if (_inner->context) SDL_GL_DeleteContext(_inner->context);
    if (_inner->window) SDL_DestroyWindow(_inner->window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

Painter& Window::painter()
{
    return *_inner->painter;
}

void Window::show(Stage* stage)
{
    // The old stage must no longer report its focus here, or it would open and close the keyboard
    // for a stage that is not shown.
    if (Stage* before = _inner->stage.get()) before->focusChanged.removeAll(this);
    _inner->stage = stage;
    _inner->stale = true;
    if (stage) stage->focusChanged.add(this, &Window::focusChanged);
    // Called by hand, because the new stage may have had its focus for long and would send no
    // signal. Without a stage or a focus the cast below yields null and text input stops.
    focusChanged(stage ? stage->focus() : nullptr);
}

void Window::focusChanged(DisplayObject* object)
{
    if (dynamic_cast<TextTarget*>(object)) {
        // Forgets the last rectangle; otherwise placeCaret() would return early if the new caret
        // is where the old one was.
        _inner->caret = {};
        _inner->placeCaret(); // before SDL_StartTextInput(): a phone shifts the view to show the caret only while the keyboard opens
        SDL_StartTextInput();
    } else {
        SDL_StopTextInput();
    }
}

// Tells the system where the caret is, so that the input method's window opens beside it.
void Window::Inner::placeCaret()
{
    const auto* target = stage ? dynamic_cast<TextTarget*>(stage->focus()) : nullptr;
    if (!target) return;
    const Rect now = target->caretOnStage();
    // pump() calls this in each iteration, so the system is told only of a change.
    if (now == caret) return;
    caret = now;
    int w = 0, h = 0;
    SDL_GetWindowSize(window, &w, &h);
    // The way back from onStage(): from stage to window coordinates. A caret that would be 0.4
    // units wide is still given a width of 1.
    const float kx = float(w) / Stage::WIDTH, ky = float(h) / Stage::HEIGHT;
    const SDL_Rect r{int(now.x * kx), int(now.y * ky), std::max(1, int(now.width * kx)), std::max(1, int(now.height * ky))};
    SDL_SetTextInputRect(&r);
}

// Only the first finger on the screen counts, so that no two buttons are pressed at once. The mouse is a separate touch.
void Window::Inner::serveTouch(const SDL_Event& e)
{
    switch (e.type) {
    case SDL_FINGERDOWN:
    case SDL_FINGERMOTION:
    case SDL_FINGERUP: {
        const Touch::Phase phase = e.type == SDL_FINGERDOWN ? Touch::BEGAN : e.type == SDL_FINGERUP ? Touch::ENDED : Touch::MOVED;
        if (!finger && phase == Touch::BEGAN) finger = e.tfinger.fingerId;
        // An empty optional differs from every id, so moves and lifts are dropped while no finger
        // counts. If finger 5 goes down, then 7, and 5 is lifted, 7 stays ignored until it touches
        // the screen anew.
        if (finger != e.tfinger.fingerId) return;
        if (phase == Touch::ENDED) finger.reset();
        // SDL gives finger positions as fractions of the window, so its size is not needed. The
        // finger is touch 1; setActive() relies on the ids 0 and 1 when it ends touches.
        return stage->touch(phase, {e.tfinger.x * Stage::WIDTH, e.tfinger.y * Stage::HEIGHT}, 1);
    }
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
        if (e.button.button != SDL_BUTTON_LEFT) return;
        // Remembered, because a motion event is passed on as a drag or as hovering depending on
        // it, and leaving the window during a drag is not reported to the stage.
        mouseDown = e.type == SDL_MOUSEBUTTONDOWN;
        SDL_CaptureMouse(mouseDown ? SDL_TRUE : SDL_FALSE); // a drag goes on outside the window
        return stage->touch(mouseDown ? Touch::BEGAN : Touch::ENDED, onStage(e.button.x, e.button.y));
    case SDL_MOUSEWHEEL: {
        int x, y;
        SDL_GetMouseState(&x, &y);
        // The position is asked for separately. SDL counts turns away from the user as positive;
        // the minus makes turns towards the user positive.
        return stage->turnWheel(onStage(x, y), {e.wheel.preciseX, -e.wheel.preciseY});
    }
    case SDL_MOUSEMOTION: return stage->touch(mouseDown ? Touch::MOVED : Touch::HOVER, onStage(e.motion.x, e.motion.y));
    }
}

void Window::Inner::serveKey(const SDL_Event& e)
{
    switch (e.type) {
    case SDL_KEYDOWN:
    case SDL_KEYUP: {
        const int with = e.key.keysym.mod;
        const Key key{SDL_GetKeyName(e.key.keysym.sym), bool(with & KMOD_CTRL), bool(with & KMOD_ALT), bool(with & KMOD_SHIFT),
                      e.key.repeat != 0};
        if (e.type == SDL_KEYDOWN) return stage->keyDown(key);
        return stage->keyUp(key);
    }
    case SDL_TEXTINPUT: return stage->typed(e.text.text);
    // A negative start or length would become a huge size_t, hence the lower bound of 0.
    case SDL_TEXTEDITING: return stage->composing(e.edit.text, size_t(std::max(0, e.edit.start)), size_t(std::max(0, e.edit.length)));
    case SDL_TEXTEDITING_EXT:
        stage->composing(e.editExt.text, size_t(std::max(0, e.editExt.start)), size_t(std::max(0, e.editExt.length)));
        // The text of this event is allocated by SDL and belongs to the receiver, so it is freed
        // after the stage has used it.
        SDL_free(e.editExt.text);
    }
}

double Window::frameTime() const
{
    SDL_DisplayMode mode{};
    SDL_GetCurrentDisplayMode(std::max(0, SDL_GetWindowDisplayIndex(_inner->window)), &mode);
    // 119 gives 120 / 60 = 2 refreshes, so 2 / 119 s; 144 gives 2 / 144 s; 59 gives 1 / 59 s. With
    // 50, or 0 for an unknown rate, no refresh fits and the result is 1 / 60 s.
    const int refreshes = (mode.refresh_rate + 1) / 60; // SDL reports 119.9 Hz as 119
    return refreshes ? refreshes / double(mode.refresh_rate) : 1. / 60;
}

// Losing the focus and going to the background may both be reported for one switch. Touches are
// then ended twice, but the signal is sent only when the state really changes.
void Window::Inner::setActive(Window& owner, bool now)
{
    if (now) {
        stale = true; // the surface may be a new one
    } else {          // the system may not report how current touches end
        finger.reset();
        mouseDown = false;
        for (const int id : {0, 1}) {
            // The stage is tested before each call, as the call before it may have led to its end.
            if (stage) stage->takeTouch(id, nullptr);
            if (stage) stage->touch(Touch::ENDED, {}, id);
        }
    }
    if (active == now) return;
    active = now;
    (now ? owner.activated : owner.deactivated).dispatch();
}

void Window::Inner::serve(Window& owner, const SDL_Event& e)
{
    switch (e.type) {
    case SDL_QUIT:
    case SDL_APP_TERMINATING: owner.closed.dispatch(); break;
    case SDL_APP_WILLENTERBACKGROUND: setActive(owner, false); break;
    case SDL_APP_DIDENTERFOREGROUND: setActive(owner, true); break;
    case SDL_RENDER_DEVICE_RESET:
        Log::info("window: the GPU was lost");
        // The order matters: the old upload context goes before the textures are told, and a new
        // one and a new painter exist before the signal, so that its handlers find both ready.
        uploadContext.reset();
        GpuTexture::gpuLost();
        uploadContext.emplace();
        painter = std::make_unique<Painter>();
        stale = true;
        owner.gpuLost.dispatch();
        break;
    case SDL_WINDOWEVENT:
        switch (e.window.event) {
        case SDL_WINDOWEVENT_FOCUS_GAINED: setActive(owner, true); break;
        case SDL_WINDOWEVENT_FOCUS_LOST: setActive(owner, false); break;
        case SDL_WINDOWEVENT_EXPOSED: stale = true; break;
        case SDL_WINDOWEVENT_SIZE_CHANGED:
            stale = true;
            owner.resized.dispatch();
            break;
        case SDL_WINDOWEVENT_LEAVE:
            if (stage && !mouseDown) stage->touch(Touch::LEFT, {-1, -1});
        }
        break;
    case SDL_KEYDOWN:
        // Holding the key down counts once. The stage receives the key as well, through the
        // fall-through.
        if ((e.key.keysym.sym == SDLK_AC_BACK || e.key.keysym.sym == SDLK_ESCAPE) && !e.key.repeat) owner.backPressed.dispatch();
        [[fallthrough]];
    default:
        if (!stage) break;
        serveTouch(e);
        // Both functions ignore event types that they do not know, so each event can be offered to
        // both. A touch may have removed the stage, hence the second test.
        if (stage) serveKey(e);
    }
}

void Window::pump(Milliseconds timeout)
{
    _inner->placeCaret();
    // SDL_WaitEventTimeout() would check a thousand times a second on most systems.
    constexpr Milliseconds step(8);
    // SDL_PollEvent(nullptr) tells whether an event is waiting and leaves it in the queue. A
    // timeout of 20 ms is slept as 8, 8 and 4; an event is noticed at most one step late.
    for (; timeout.count() > 0 && !SDL_PollEvent(nullptr); timeout -= step) SDL_Delay(Uint32(std::min(timeout, step).count()));
    SDL_Event e;
    while (SDL_PollEvent(&e)) {
        TapFilter::when = e.common.timestamp / 1000.; // when it happened, as the loop may have been busy since
        Loop::current().guard("input", [&] { _inner->serve(*this, e); });
    }
    TapFilter::when.reset();
}

void Window::pressKey(std::string_view name)
{
    SDL_Event e{};
    // "Ctrl+" is listed twice so that both orders work: in "Alt+Ctrl+A" the second entry takes
    // "Alt+", the third takes "Ctrl+", and "A" is left.
    for (const auto& [prefix, flag] : {std::pair<std::string_view, int>{"Ctrl+", KMOD_LCTRL}, {"Alt+", KMOD_LALT}, {"Ctrl+", KMOD_LCTRL}})
        if (name.starts_with(prefix)) {
            e.key.keysym.mod |= Uint16(flag);
            name.remove_prefix(prefix.size());
        }
    e.key.keysym.sym = SDL_GetKeyFromName(std::string(name).c_str());
    if (e.key.keysym.sym == SDLK_UNKNOWN) throw std::runtime_error(text("no key is named \"", name, "\""));
    for (const Uint32 type : {SDL_KEYDOWN, SDL_KEYUP}) {
        e.type = type;
        // SDL copies the event and stamps it with the time. A pushed key produces no text event,
        // so this types nothing into a text input by itself.
        SDL_PushEvent(&e);
    }
}

// Draws into the back buffer without showing it: the callers swap, because bitmap() has to read
// the pixels first.
void Window::present()
{
    const auto [width, height] = _inner->pixels();
    _inner->painter->begin(width, height);
    if (Stage* stage = _inner->stage.get()) Loop::current().guard("drawing", [&] { stage->render(*_inner->painter); });
    _inner->painter->end();
    _inner->stale = false;
}

bool Window::draw()
{
    const bool due = _inner->stale || (_inner->stage && _inner->stage->needsDrawing());
    if (due) {
        present();
        glFlush(); // SDL_GL_SwapWindow() flushes only for a window on a screen; the frames of others would pile up
        SDL_GL_SwapWindow(_inner->window);
    }
    return due;
}

Bitmap Window::bitmap()
{
    present();
    const auto [width, height] = _inner->pixels();
    Bitmap b{width, height, std::vector<uint8_t>(size_t(width * height) * 4)};
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
    // Read before the swap, after which the contents of the back buffer are undefined.
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, b.pixels.data());
    SDL_GL_SwapWindow(_inner->window);
    const size_t row = size_t(width) * 4;
    // OpenGL starts with the lowest row, a bitmap with the top one. With 5 rows, 0 and 4 are
    // swapped, then 1 and 3, and row 2 stays.
    for (int top = 0, foot = height - 1; top < foot; ++top, --foot)
        std::swap_ranges(&b.pixels[size_t(top) * row], &b.pixels[size_t(top) * row] + row, &b.pixels[size_t(foot) * row]);
    for (size_t i = 3; i < b.pixels.size(); i += 4) b.pixels[i] = 255; // a screen is opaque
    return b;
}

}
