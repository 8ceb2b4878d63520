#include "game/Client.h"

#include "engine/controls/DefaultTheme.h"
#include "engine/gallery/Gallery.h"
#include "engine/io/Files.h"
#include "game/core/Mobile.h"

namespace game
{

using namespace engine;

// Set before the window opens: what is drawn first may read files.
static const Window::Options& withFolders(const Record& settings, const Window::Options& window)
{
    const Record& folders = settings["folders"];
    Files::setFolders(folders["install"].text(), folders["storage"].text(), folders["external"].text());
    return window;
}

Client::Client(const Record& settings, const Window::Options& window) : _window(withFolders(settings, window))
{
    Theme::install(defaultTheme());
    Mobile::exit = [this] { _running = false; };
    _window.closed.add(this, [] { Mobile::exit(); });
    _wiring.follow(_stage);
    _stage.make<Gallery>();
    _window.show(&_stage);
}

Client::~Client()
{
    Mobile::exit = {};
    _stage.removeAll(); // while everything that its views listen to is alive
}

void Client::turn()
{
    // A turn takes a sixtieth of a second where nothing is drawn; drawing waits for the screen by itself.
    constexpr std::chrono::duration<double, std::milli> frame(1000. / 60);
    const auto spent = std::chrono::steady_clock::now() - _last;
    _window.pump(spent < frame ? std::chrono::ceil<Milliseconds>(frame - spent) : Milliseconds(0));

    const auto now = std::chrono::steady_clock::now();
    const double seconds = std::chrono::duration<double>(now - _last).count();
    _last = now;
    _loop.turn(seconds);
    _window.draw();
}

}
