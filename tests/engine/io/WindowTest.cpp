/*
 * Tests how a window turns SDL events into calls on the stage, and what it asks of SDL in return.
 * Functions defined here under SDL's own names take the place of the library's, so the tests can
 * set the refresh rate and the mouse position, and can read what was asked of the keyboard, the
 * mouse and new windows. A test queues events, lets window.pump() serve them and compares a string
 * that its listeners wrote. The values behind the replaced functions are static and outlive a
 * test, so a test that uses them clears or restores them.
 */
#include "engine/OffscreenStage.h"

#include "engine/base/Log.h"
#include "engine/display/GpuTexture.h"
#include "engine/display/Image.h"
#include "engine/display/TapFilter.h"
#include "engine/looks.h"

#include <GLES3/gl3.h>
#include <SDL2/SDL.h>
#include <dlfcn.h>

using namespace engine;

// Records the calls that concern the on-screen keyboard, in their order, and passes them on to SDL.
static std::string keyboard;
// Calls the library's function of that name. RTLD_NEXT skips the definition in this program, which
// would otherwise call itself without end. The signature is put together from the arguments given,
// so these must have exactly the types of the SDL function; the compiler can't check it.
template<class... Args>
static void sdl(const char* name, Args... args)
{
    reinterpret_cast<void (*)(Args...)>(dlsym(RTLD_NEXT, name))(args...);
}
extern "C" void SDL_StartTextInput()
{
    keyboard += "opens;";
    sdl("SDL_StartTextInput");
}
extern "C" void SDL_SetTextInputRect(const SDL_Rect* rect)
{
    // Noted before the call is passed on, so the string keeps the order of the calls.
    keyboard += text("for ", rect->x, ",", rect->y, " ", rect->w, "x", rect->h, ";");
    sdl("SDL_SetTextInputRect", rect);
}

static int turnsOfTheScreen = 0; // its refresh rate in Hz; 0: unknown
extern "C" int SDL_GetCurrentDisplayMode(int, SDL_DisplayMode* mode)
{
    mode->refresh_rate = turnsOfTheScreen;
    return 0;
}

static SDL_Point mouse{0, 0};
extern "C" Uint32 SDL_GetMouseState(int* x, int* y)
{
    *x = mouse.x;
    *y = mouse.y;
    // No button is reported as held.
    return 0;
}

static std::string captured;
extern "C" int SDL_CaptureMouse(SDL_bool wanted)
{
    captured += wanted ? "held;" : "free;";
    return 0;
}

static std::optional<Uint32> refused; // the wishes for a window that was not opened; null: windows open
// While refused holds a value, even 0, no window opens and the flags asked for are kept in it.
// Otherwise the call goes through to SDL with its result, which sdl() would drop.
extern "C" SDL_Window* SDL_CreateWindow(const char* title, int x, int y, int width, int height, Uint32 wishes)
{
    if (refused) {
        refused = wishes;
        return nullptr;
    }
    return reinterpret_cast<decltype(&SDL_CreateWindow)>(dlsym(RTLD_NEXT, "SDL_CreateWindow"))(title, x, y, width, height, wishes);
}

// The driver that SDL takes by itself where no display answers.
extern "C" const char* SDL_GetCurrentVideoDriver()
{
    return "offscreen";
}

static Uint32 waited = 0; // in place of real waiting
// Only adds up the time, so a test of waiting takes none itself.
extern "C" void SDL_Delay(Uint32 milliseconds)
{
    waited += milliseconds;
}

namespace
{

// Writes down what reaches it.
struct Input : Quad, TextTarget {
    Input() : Quad(100, 100) {}
    void typed(std::string_view t) override { heard += text("typed ", t, ";"); }
    void composing(std::string_view t, size_t cursor, size_t length) override
    {
        heard += text("composing ", t, " ", cursor, " ", length, ";");
    }
    void keyPressed(const Key& k) override
    {
        // Modifiers come in a fixed order, whichever way they were pressed: Ctrl, Alt, Shift.
        heard += text("key ", k.ctrl ? "Ctrl+" : "", k.alt ? "Alt+" : "", k.shift ? "Shift+" : "", k.name, k.repeated ? " again;" : ";");
    }
    Rect caretOnStage() const override { return {caretX, 10, 2, 20}; }
    float caretX = 10;
    std::string heard;
};

struct WindowTest : OffscreenStage {
    WindowTest() { window.pump(); } // handles the events that came before the test
    void push(SDL_Event e) { SDL_PushEvent(&e); }
    // Queues a key press only, without a release. Nothing hears of it before the next pump().
    void key(SDL_Keycode code, Uint16 with = KMOD_NONE, bool repeated = false)
    {
        SDL_Event e{};
        e.type = SDL_KEYDOWN;
        e.key.keysym.sym = code;
        e.key.keysym.mod = with;
        e.key.repeat = repeated;
        push(e);
    }
};

}

TEST_F(WindowTest, BringsKeysAndTextToTheFocus)
{
    Input* input = stage.make<Input>();
    stage.setFocus(input);
    EXPECT_TRUE(SDL_IsTextInputActive());
    key(SDLK_KP_1);
    key(SDLK_v, KMOD_LCTRL);
    key(SDLK_LEFT, KMOD_RSHIFT, true);
    // Expected fourth in the list below, so it must not overtake the three keys that are still in
    // the queue.
    window.pressKey("Ctrl+Alt+Return");
    // A name that no key has must throw, and must leave nothing in what the input hears.
    EXPECT_THROW(window.pressKey("Ctrl+Nothing"), std::runtime_error);
    SDL_Event e{};
    e.type = SDL_TEXTEDITING;
    std::strcpy(e.edit.text, "ni");
    e.edit.start = 2;
    push(e);
    e = {};
    e.type = SDL_TEXTEDITING_EXT; // a long one
    // The receiver of this kind of event frees its text with SDL_free(), so the text must come
    // from SDL's allocator and can't be a literal.
    e.editExt.text = SDL_strdup("nihao");
    e.editExt.start = 1;
    e.editExt.length = 4;
    push(e);
    e = {};
    e.type = SDL_TEXTINPUT;
    std::strcpy(e.text.text, "你");
    push(e);
    window.pump();
    EXPECT_EQ(input->heard, "key Keypad 1;key Ctrl+V;key Shift+Left again;key Ctrl+Alt+Return;"
                            "composing ni 2 0;composing nihao 1 4;typed 你;");
    // Without a focus there is nobody to type for, so text input must end.
    stage.setFocus(nullptr);
    EXPECT_FALSE(SDL_IsTextInputActive());
}

// When the keyboard opens, a phone shifts the window to keep the field in view. So it must know the field's position first.
TEST_F(WindowTest, OpensTheKeyboardForTheFieldThatIsTouched)
{
    // Other tests set a focus too, and their calls would still stand here.
    keyboard.clear();
    Input* first = stage.make<Input>();
    Input* second = stage.make<Input>();
    second->caretX = 500;
    stage.setFocus(first);
    stage.setFocus(second);
    // The exchange also empties the record, so each check sees only the calls since the last one.
    EXPECT_EQ(std::exchange(keyboard, {}), "for 10,10 2x20;opens;for 500,10 2x20;opens;");
    stage.setFocus(second); // opens it again: the player may have closed it with the back key, which sends no event
    second->caretX = 520;   // the input method's window follows the caret
    window.pump();
    EXPECT_EQ(std::exchange(keyboard, {}), "for 500,10 2x20;opens;for 520,10 2x20;");
    const SmallerScreen screen(640, 540);
    // SDL wants window coordinates, not those of the stage. At 640 x 540 the stage of 1280 x 720
    // shrinks by 0.5 across and 0.75 down: the caret at 10,10 of size 2 x 20 becomes 5,7.5 and 1 x
    // 15, and 7.5 is cut to 7.
    stage.setFocus(first);
    EXPECT_EQ(keyboard, "for 5,7 1x15;opens;");
}

// Covers the whole stage with a quad, so that every touch on the stage hits something, and writes
// down the phase, id and position of each.
struct TouchesOfTheWindowTest : WindowTest {
    std::string heard, times; // what the stage receives, and when it happened
    TouchesOfTheWindowTest()
    {
        Quad* quad = stage.make<Quad>(1280.f, 720.f);
        quad->touched.add(quad, [this](const Touch& t) {
            heard += text(int(t.phase), " ", t.id, " ", t.position.x, ",", t.position.y, ";");
            // The time is there only while an event is being served; -1 would show that it was
            // missing.
            times += text(TapFilter::when.value_or(-1), " ");
        });
    }
};

TEST_F(TouchesOfTheWindowTest, OneFingerAtATimeCounts)
{
    Uint32 time = 1000;
    // Finger 77 comes first and counts until it is lifted. Finger 99 is ignored throughout, even
    // when it is lifted after 77 has gone. Then 55 may begin a touch of its own. All that count
    // get the id 1, whatever SDL calls them.
    for (const auto& [type, finger] : {std::pair{SDL_FINGERDOWN, 77},
                                       {SDL_FINGERDOWN, 99},
                                       {SDL_FINGERMOTION, 99},
                                       {SDL_FINGERMOTION, 77},
                                       {SDL_FINGERUP, 77},
                                       {SDL_FINGERUP, 99},
                                       {SDL_FINGERDOWN, 55},
                                       {SDL_FINGERUP, 55}}) {
        SDL_Event e{};
        e.type = type;
        e.tfinger.fingerId = finger;
        // Fingers are given as fractions of the window: 0.5 of 1280 is 640, and 0.25 of 720 is
        // 180.
        e.tfinger.x = 0.5f;
        e.tfinger.y = 0.25f;
        // SDL counts in milliseconds and TapFilter::when in seconds. The first event gets 1050,
        // which is heard as 1.05; the events of finger 99 at 1.1, 1.15 and 1.3 are missing from
        // the list.
        e.common.timestamp = time += 50;
        SDL_PeepEvents(&e, 1, SDL_ADDEVENT, 0, 0); // SDL_PushEvent() would set the time
    }
    window.pump();
    EXPECT_EQ(heard, "0 1 640,180;1 1 640,180;2 1 640,180;0 1 640,180;2 1 640,180;");
    EXPECT_EQ(times, "1.05 1.2 1.25 1.35 1.4 "); // when each happened, though they are served at once
    EXPECT_FALSE(TapFilter::when);
}

TEST_F(TouchesOfTheWindowTest, TheMousePressesWithItsLeftButtonAndKeepsADragOutsideTheWindow)
{
    captured.clear();
    const SmallerScreen screen(640, 540);
    // The right button does nothing. While the left one is held, leaving the window is not
    // reported, so the drag goes on; after the release the same event ends the hovering.
    for (const auto& [type, button] : {std::pair{SDL_MOUSEMOTION, 0},
                                       {SDL_MOUSEBUTTONDOWN, SDL_BUTTON_RIGHT},
                                       {SDL_MOUSEBUTTONDOWN, SDL_BUTTON_LEFT},
                                       {SDL_WINDOWEVENT, 0}, // the mouse leaves the window
                                       {SDL_MOUSEMOTION, 0},
                                       {SDL_MOUSEBUTTONUP, SDL_BUTTON_LEFT},
                                       {SDL_MOUSEMOTION, 0},
                                       {SDL_WINDOWEVENT, 0}}) {
        SDL_Event e{};
        e.type = type;
        if (type == SDL_WINDOWEVENT) {
            e.window.event = SDL_WINDOWEVENT_LEAVE;
        } else if (type == SDL_MOUSEMOTION) {
            e.motion.x = 100;
            e.motion.y = 54;
        } else {
            e.button.button = Uint8(button);
            e.button.x = 100;
            e.button.y = 54;
        }
        push(e);
    }
    window.pump();
    // The mouse has the id 0. It hovers (3), presses (0), drags (1), lets go (2), hovers again and
    // leaves (4), which puts it at -1,-1, outside the stage. The point 100,54 of the small window
    // is 200,72 on the stage.
    EXPECT_EQ(heard, "3 0 200,72;0 0 200,72;1 0 200,72;2 0 200,72;3 0 200,72;4 0 -1,-1;");
    // The mouse is held from the left press to its release, and the right button never asks for
    // it.
    EXPECT_EQ(captured, "held;free;");
}

TEST_F(WindowTest, TurningTheWheelDownScrollsDown)
{
    struct Wheel : Quad, WheelTarget {
        using Quad::Quad;
        // True means that the turn is used up, so the quad behind must not get it as well.
        bool wheelTurned(Point by) override
        {
            turned = by;
            return true;
        }
        Point turned;
    };
    const Wheel* all = stage.make<Wheel>(1280.f, 720.f);
    Wheel* wheel = stage.make<Wheel>(100.f, 100.f);
    wheel->move(750, 350);
    const SmallerScreen screen(640, 540);
    // Wheel events are placed by the mouse state. 400,300 in the small window is 800,400 on the
    // stage, the middle of the small wheel; taken unscaled, the point would miss it and hit the
    // large one.
    mouse = {400, 300};
    SDL_Event e{};
    e.type = SDL_MOUSEWHEEL;
    // Only the precise amounts are set, so whole steps, which stay 0, would not pass the test.
    e.wheel.preciseX = 2;
    e.wheel.preciseY = -1; // towards the player
    push(e);
    window.pump();
    mouse = {};
    // SDL counts upwards and the stage downwards, so y changes its sign and x does not.
    EXPECT_EQ(wheel->turned, (Point{2, 1}));
    EXPECT_EQ(all->turned, Point());
}

TEST_F(WindowTest, WaitsWhileNothingHappens)
{
    waited = 0;
    window.pump(Milliseconds(30));
    // Compares the sum, so it doesn't matter into how many delays the wait is split.
    EXPECT_EQ(waited, 30u);
}

TEST_F(WindowTest, GoesOnWhereAListenerOrAnObjectFails)
{
    // Fails while the stage is laid out for drawing.
    struct Faulty : Container {
        void arrange() override { throw std::runtime_error("no room"); }
    };
    CapturedLog log;
    std::string heard;
    Quad* quad = stage.make<Quad>(1280.f, 720.f);
    quad->touched.add(quad, [](const Touch&) { throw std::runtime_error("no hand"); });
    // Listens on the stage, behind the quad whose own listener throws. It must still hear both
    // halves of the tap, as the release of the key must follow a press whose listener threw.
    stage.touched.add(&stage, [&](const Touch&) { heard += "touch;"; });
    stage.keyWentDown.add(&stage, [](const Key&) { throw std::runtime_error("no key"); });
    stage.keyWentUp.add(&stage, [&](const Key&) { heard += "key;"; });
    tap({5, 5});
    window.pressKey("A");
    window.pump();
    EXPECT_EQ(heard, "touch;touch;key;");

    stage.make<Faulty>();
    window.draw();
    // The white quad is drawn although another child of the stage could not be arranged.
    EXPECT_EQ(at(bitmap(), 5, 5), 0xffffffu);
    for (const char* why : {"no hand", "no key", "no room"}) EXPECT_TRUE(log.has(why)) << log.lines();
}

TEST_F(WindowTest, EndsTouchesAndDrawsAnewAsThePlayerGoesAndComes)
{
    std::string heard;
    Quad* quad = stage.make<Quad>(1280.f, 720.f);
    quad->touched.add(quad, [&](const Touch& t) { heard += text(int(t.phase), t.cancelled ? "!;" : ";"); });
    // Pumps after each event, so each one is served before the next is made.
    const auto send = [&](Uint32 type, Uint8 what = 0) {
        SDL_Event e{};
        e.type = type;
        e.window.event = what;
        if (type == SDL_MOUSEBUTTONDOWN || type == SDL_MOUSEBUTTONUP) e.button.button = SDL_BUTTON_LEFT;
        push(e);
        window.pump();
    };
    for (const auto& [down, up] : {std::pair{SDL_FINGERDOWN, SDL_FINGERUP}, {SDL_MOUSEBUTTONDOWN, SDL_MOUSEBUTTONUP}}) {
        send(down);
        // Losing the focus ends the touch as cancelled, written as "2!". The real release that
        // follows must then be silent, or the touch would end twice.
        send(SDL_WINDOWEVENT, SDL_WINDOWEVENT_FOCUS_LOST);
        send(up);
        EXPECT_EQ(std::exchange(heard, {}), "0;2!;");
        // Draws whatever is still pending, so that the next call has nothing to do and a true
        // after it can only come from the event.
        window.draw();
        EXPECT_FALSE(window.draw());
        // Nothing on the stage has changed here, yet the window's contents may be gone, so each of
        // the two events must bring a new frame.
        for (const Uint8 what : {SDL_WINDOWEVENT_FOCUS_GAINED, SDL_WINDOWEVENT_EXPOSED}) {
            send(SDL_WINDOWEVENT, what);
            EXPECT_TRUE(window.draw());
        }
    }
    send(SDL_FINGERDOWN);
    send(SDL_WINDOWEVENT, SDL_WINDOWEVENT_FOCUS_LOST); // and nobody tells that the finger was lifted
    SDL_Event another{};
    another.type = SDL_FINGERDOWN;
    another.tfinger.fingerId = 5;
    push(another);
    // The same event again with another type, so it is finger 5 that is lifted.
    another.type = SDL_FINGERUP;
    push(another);
    send(SDL_WINDOWEVENT, SDL_WINDOWEVENT_FOCUS_GAINED);
    // The first finger is forgotten when the focus is lost. If it still counted as down, finger 5
    // would be ignored as a second one.
    EXPECT_EQ(heard, "0;2!;0;2;");
}

TEST_F(WindowTest, TellsOfTheSystem)
{
    std::string heard;
    const Listener owner;
    window.backPressed.add(&owner, [&] { heard += "back;"; });
    window.closed.add(&owner, [&] { heard += "closed;"; });
    window.deactivated.add(&owner, [&] { heard += "away;"; });
    window.activated.add(&owner, [&] { heard += "here;"; });
    window.gpuLost.add(&owner, [&] { heard += "lost;"; });
    window.resized.add(&owner, [&] { heard += "resized;"; });
    GLint buffer = 0; // of the painter
    glGetIntegerv(GL_ARRAY_BUFFER_BINDING, &buffer);
    // Of these three only the first counts: a repeat of Escape is not another press, and other
    // keys don't mean back.
    key(SDLK_ESCAPE);
    key(SDLK_ESCAPE, KMOD_NONE, true);
    key(SDLK_a);
    window.pump();
    EXPECT_EQ(std::exchange(heard, {}), "back;");
    key(SDLK_AC_BACK);
    const unsigned gpu = GpuTexture::gpuGeneration();
    // Only changes are told. The window is active at the start, so the first event gives nothing,
    // the two that send it away give one "away", and the next two give one "here". SDL_QUIT and
    // SDL_APP_TERMINATING each give "closed".
    for (const auto type :
         {SDL_APP_DIDENTERFOREGROUND, SDL_APP_WILLENTERBACKGROUND, SDL_APP_WILLENTERBACKGROUND, SDL_APP_DIDENTERFOREGROUND,
          SDL_APP_DIDENTERFOREGROUND, SDL_RENDER_DEVICE_RESET, SDL_QUIT, SDL_APP_TERMINATING}) {
        SDL_Event e{};
        e.type = type;
        push(e);
    }
    stage.make<Quad>(10.f, 10.f);
    window.pump();
    EXPECT_EQ(std::exchange(heard, {}), "back;away;here;lost;closed;closed;");
    EXPECT_NE(GpuTexture::gpuGeneration(), gpu); // so that the textures are uploaded again
    EXPECT_EQ(at(bitmap(), 5, 5), 0xffffffu);
    EXPECT_TRUE(glIsBuffer(GLuint(buffer))); // after a real loss, this name may belong to a buffer of the new painter
    // The call of bitmap() has drawn the stage already.
    EXPECT_FALSE(window.draw());
    const SmallerScreen screen(640, 540);
    window.pump();
    EXPECT_EQ(heard, "resized;");
    EXPECT_TRUE(window.draw());
}

TEST_F(WindowTest, LetsFramesStandForWholeRefreshesOfTheScreen)
{
    // At 90 Hz a frame lasts one refresh, from 119 Hz on two: 144 Hz gives 2/144, or 72 frames a
    // second. An unknown rate and 30 Hz both give 1/60.
    for (const auto& [rate, time] : std::map<int, double>{
             {0, 1. / 60}, {30, 1. / 60}, {60, 1. / 60}, {75, 1. / 75}, {90, 1. / 90}, {119, 2. / 119}, {120, 2. / 120}, {144, 2. / 144}}) {
        turnsOfTheScreen = rate;
        // The rate changes under an open window, so it has to be asked for each time.
        EXPECT_DOUBLE_EQ(window.frameTime(), time) << rate;
    }
}

TEST_F(WindowTest, TellsSdlWhatToDoOnAPhone)
{
    const std::pair<const char*, std::string> wishes[]{
        {SDL_HINT_TOUCH_MOUSE_EVENTS, "0"}, // or each tap would come twice
        {SDL_HINT_MOUSE_TOUCH_EVENTS, "0"},
        {SDL_HINT_ANDROID_TRAP_BACK_BUTTON, "1"}, // or the back key would put the game away
        {SDL_HINT_ORIENTATIONS, "LandscapeLeft LandscapeRight"},
    };
    // SDL_GetHint() gives null for a hint that is not set, which can't be compared with a string.
    for (const auto& [hint, value] : wishes) EXPECT_EQ(SDL_GetHint(hint) ? SDL_GetHint(hint) : "unset", value) << hint;
}

TEST_F(WindowTest, DoesNotOpenWhereNobodySeesIt)
{
    const char* asked = std::getenv("SDL_VIDEODRIVER"); // who names a driver may well want one that shows nothing
    // A copy, since the pointer from getenv() may not outlive the changes below.
    const std::string driver = asked ? asked : "";
    unsetenv("SDL_VIDEODRIVER");
    // With no driver named in the environment, "offscreen" means that SDL found no display.
    EXPECT_THROW(Window({"unseen"}), std::runtime_error);
    // Now the driver was asked for by name, so the window gets as far as SDL_CreateWindow(), which
    // refuses.
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    for (const int width : {0, 640}) { // it fills the screen unless it is told its size
        // Zero is a value too, and makes SDL_CreateWindow() above refuse.
        refused = 0;
        EXPECT_THROW(Window({"refused", width, 360}), std::runtime_error);
        EXPECT_EQ(bool(*refused & SDL_WINDOW_FULLSCREEN), !width);
        EXPECT_EQ(bool(*refused & SDL_WINDOW_RESIZABLE), bool(width));
    }
    // From here on windows open again, for the tests that follow.
    refused.reset();
    unsetenv("SDL_VIDEODRIVER");
    if (asked) setenv("SDL_VIDEODRIVER", driver.c_str(), 1);
}
