/*
 * Acts on the type of the signal that ran it: the first step starts the local resources, and their
 * finish is reported before the mobile login is asked for.
 */
#include "game/login/ANECmd.h"

#include "game/core/Core.h"
#include "game/resources/LocalResourceModel.h"

namespace game::login
{

void ANECmd::execute()
{
    switch (_signal->type) {
    case ANECmdSignal::TYPE_INIT: return _resources->start();
    case ANECmdSignal::TYPE_LOCAL_RESOURCE_FINISH: Core::reportStep("2003"); return _main->dispatch(MainSignal::TYPE_SHOW_MOBILE_LOGIN);
    }
}

}
