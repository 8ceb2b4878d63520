/*
 * Passes window events on as signals: activation and deactivation through MonitorSignal, the back
 * button through MainSignal.
 */
#include "game/shell/MonitorModel.h"

#include "engine/io/Window.h"
#include "game/core/MainSignal.h"

namespace game::shell
{

void MonitorModel::init(engine::Window& window)
{
    window.activated.add(this, [this] { _signal->dispatch(MonitorSignal::TYPE_ACTIVATE); });
    window.deactivated.add(this, [this] { _signal->dispatch(MonitorSignal::TYPE_DEACTIVATE); });
    window.backPressed.add(this, [this] { _main->dispatch(MainSignal::TYPE_SHOW_QUIT, true); });
}

}
