/*
 * Passes the window's activation, deactivation and back key on to the channel model and
 * MonitorSignal, whose command MonitorCmd tells the sound model whether the player is away.
 */
#include "game/app/shell/MonitorModel.h"

#include "engine/io/Window.h"
#include "game/app/login/ANEModel.h"
#include "game/features/sound/SoundModel.h"

namespace game::shell
{

void MonitorCmd::execute()
{
    _sound->setAway(_signal->type == MonitorSignal::TYPE_DEACTIVATE);
}

void MonitorModel::init(engine::Window& window)
{
    window.activated.add(this, [this] {
        _channel->invoked();
        _signal->doSignal(MonitorSignal::TYPE_ACTIVATE);
    });
    window.deactivated.add(this, [this] { _signal->doSignal(MonitorSignal::TYPE_DEACTIVATE); });
    window.backPressed.add(this, [this] { _channel->keyboardBack(); });
}

}
