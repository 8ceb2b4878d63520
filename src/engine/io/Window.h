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
    explicit Window(const Options& options); // throws std::runtime_error where the system has no window or GPU to give
    ~Window() override;

    void show(Stage* stage); // null: none
    Painter& painter();

    // Seconds for which each frame is to stand: as many refreshes of the screen as fit into a sixtieth, or that where none does.
    double frameTime() const;
    // Serves what the system has to tell, after waiting for it as long as given. Call it once a turn.
    void pump(Milliseconds timeout = {});
    // Draws and presents the stage where something on it has changed; false where nothing has.
    bool draw();
    // What the stage shows now.
    Bitmap bitmap();

    // A key as the player would press it, by SDL's name, with "Ctrl+" and "Alt+" before it. Served with the next pump.
    // An unknown name throws std::runtime_error.
    void pressKey(std::string_view name);

    Signal<> activated, deactivated; // by the system, as the player comes and goes
    Signal<> backPressed;            // the device's back key
    Signal<> closed;                 // asked for by the player or the system; nothing has ended yet
    Signal<> resized;
    Signal<> gpuLost; // textures come back by themselves; this is for what else needs to know

private:
    struct Inner;
    void focusChanged(DisplayObject* object);
    void present();

    std::unique_ptr<Inner> _inner;
};

}
