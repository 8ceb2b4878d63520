#pragma once
#include "engine/base/Injector.h"

namespace game::network
{
class GatewayReqSignal;
}

namespace game::ranks
{

class AchievementCmdSignal;
class AchievementModel;

// Gives a floor its AchievementVOs, and asks the server who holds those records.
class AchievementCmd
{
public:
    void execute();

private:
    engine::Inject<AchievementCmdSignal> _signal;
    engine::Inject<AchievementModel> _model;
    engine::Inject<network::GatewayReqSignal> _requests;
};

}
