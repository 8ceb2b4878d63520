#pragma once
#include "engine/base/Clock.h"
#include "engine/base/Injector.h"
#include "engine/base/Loop.h"
#include "engine/base/Record.h"
#include "engine/display/Stage.h"
#include "engine/io/Window.h"
#include "engine/wiring/Wiring.h"

namespace game
{

// The whole client: its window, its one loop, its stage, and everything that is wired to them.
class Client : public engine::Listener
{
public:
    Client(const engine::Record& settings, const engine::Window::Options& window);
    ~Client() override;

    // One iteration: input, the loop, drawing. Waits for input during what is left of the frame's time. False if nothing was drawn.
    bool turn();
    bool running() const { return _running; }

    engine::Stage& stage() { return _stage; }
    engine::Window& window() { return *_window; }

private:
    explicit Client(const engine::Record& settings); // without its window

    engine::Loop _loop;
    std::optional<engine::Window> _window;
    engine::Stage _stage;
    engine::Injector _injector;
    engine::Wiring _wiring{_injector};
    double _last = engine::Clock::uptime();
    bool _running = true;
};

}
