#pragma once
#include "engine/base/CodedSignal.h"
#include "engine/base/Injector.h"

namespace engine
{
class Window;
}

namespace game::login
{
class ANEModel;
}
namespace game::sound
{
class SoundModel;
}

namespace game::shell
{

// The player has come back to the game, or gone elsewhere.
class MonitorSignal : public engine::CommandSignal
{
public:
    enum Code : int { TYPE_ACTIVATE = 1, TYPE_DEACTIVATE };
};

// Stops the music while the player is away.
class MonitorCmd
{
public:
    void execute();

private:
    engine::Inject<MonitorSignal> _signal;
    engine::Inject<sound::SoundModel> _sound;
};

// Tells the game that the player leaves, returns, or presses the device's back key.
class MonitorModel : public engine::Listener
{
public:
    void init(engine::Window& window);

private:
    engine::Inject<MonitorSignal> _signal;
    engine::Inject<login::ANEModel> _channel;
};

}
