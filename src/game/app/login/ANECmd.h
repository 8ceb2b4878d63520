#pragma once
#include "engine/base/Injector.h"
#include "game/services/core/ANECmdSignal.h"

namespace game
{
class MainSignal;
}
namespace game::resources
{
class ApkUpdateModel;
class LocalResourceModel;
}

namespace game::login
{

class ANEModel;
class MobileLoginSignal;

// Takes the start from one step to the next: the package is read, the channel's SDK starts, updates are looked for, and the
// player signs in.
class ANECmd
{
public:
    void execute();

private:
    void onPackage();
    void openData();

    engine::Inject<ANECmdSignal> _signal;
    engine::Inject<MainSignal> _main;
    engine::Inject<MobileLoginSignal> _login;
    engine::Inject<ANEModel> _channel;
    engine::Inject<resources::ApkUpdateModel> _update;
    engine::Inject<resources::LocalResourceModel> _resources;
};

}
