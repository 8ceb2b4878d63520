#pragma once
#include "engine/base/CodedSignal.h"
#include "engine/base/Injector.h"

namespace engine
{
class Window;
}

namespace game
{
class MainSignal;
}

namespace game::shell
{

// The player has come back to the game, or gone elsewhere.
class MonitorSignal : public engine::BaseSignal
{
public:
    enum Code : int { TYPE_ACTIVATE = engine::codesOf("MonitorSignal"), TYPE_DEACTIVATE };
};

// Turns what the device tells into what the game does.
class MonitorModel : public engine::Listener
{
public:
    void init(engine::Window& window);

private:
    engine::Inject<MonitorSignal> _signal;
    engine::Inject<MainSignal> _main;
};

}
