#pragma once
#include "engine/base/Injector.h"
#include "game/core/MainSignal.h"
#include "game/login/ANECmdSignal.h"

namespace game::resources
{
class LocalResourceModel;
}

namespace game::login
{

// Takes the start from one step to the next.
class ANECmd
{
public:
    void execute();

private:
    engine::Inject<ANECmdSignal> _signal;
    engine::Inject<MainSignal> _main;
    engine::Inject<resources::LocalResourceModel> _resources;
};

}
