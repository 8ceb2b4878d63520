#pragma once
#include "engine/base/Signal.h"
#include "engine/display/Texture.h"

namespace engine
{

class DisplayObject;
class Painter;
class Stage;

// The window and its GPU: brings the player's touches, keys and text to a stage, and shows it.
// Without a display (SDL_VIDEODRIVER=offscreen) it draws just the same. One window at a time.
class Window : public Listener
{
public:
    struct Options {
        std::string title;
        int width = 0, height = 0; // of the window; 0: the whole screen
    };
    explicit Window(const Options& options); // throws std::runtime_error if the system has no window or GPU to give
    ~Window() override;

    void show(Stage* stage); // null: none
    Painter& painter();

    // Seconds from one frame to the next: as many whole refreshes of the screen as fit into 1/60 s, or 1/60 s if not even one does.
    double frameTime() const;
    // Waits for input and other system events, at most for the given time, and handles them. Call it once in each iteration of the loop.
    void pump(Milliseconds timeout = {});
    // Draws and presents the stage if something on it has changed; false if nothing has.
    bool draw();
    // What the stage shows now.
    Bitmap bitmap();

    // Presses and releases a key, named as SDL does, with "Ctrl+" or "Alt+" before it if they are held. The next pump() handles it. An
    // unknown name throws std::runtime_error.
    void pressKey(std::string_view name);

    Signal<> activated, deactivated; // the player has switched to the program, or away from it
    Signal<> backPressed;            // the device's back key, or Escape
    Signal<> closed;                 // the player or the system asks the program to end; nothing has ended yet
    Signal<> resized;
    Signal<> gpuLost; // the GPU has lost its memory; textures are uploaded again by themselves

private:
    struct Inner;
    void focusChanged(DisplayObject* object);
    void present();

    std::unique_ptr<Inner> _inner;
};

}
