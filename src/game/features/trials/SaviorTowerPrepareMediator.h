#pragma once
#include "engine/wiring/Wiring.h"
#include "game/features/trials/SaviorTowerPrepareView.h"

namespace game::guide
{
class GuideCmdSignal;
}
namespace game::network
{
class GatewayReqSignal;
}
namespace game::ranks
{
class AchievementCmdSignal;
}
namespace game::ui
{
class UILayerSignal;
}
namespace game::waiting
{
class FightStarter;
}

namespace game::trials
{

class SaviorTowerModel;
class SaviorTowerSignal;

// Leads through the floors, starts the battle for the next one, and claims the daily reward.
class SaviorTowerPrepareMediator : public engine::Mediator<SaviorTowerPrepareView>
{
public:
    void initialize() override;

private:
    void onView(int code, const engine::Payload&) override;
    void showProgress();
    void updateInfo(int64_t floor);
    void browseUp();
    void start();
    void refused();
    void claim();
    void tellGuide();

    engine::Inject<SaviorTowerModel> _model;
    engine::Inject<SaviorTowerSignal> _signal;
    engine::Inject<ranks::AchievementCmdSignal> _achievements;
    engine::Inject<waiting::FightStarter> _fights;
    engine::Inject<network::GatewayReqSignal> _requests;
    engine::Inject<guide::GuideCmdSignal> _guide;
    engine::Inject<ui::UILayerSignal> _panels;
    int _floor = 0;         // the floor that is shown
    bool _fighting = false; // true after a challenge: the record's changes are not shown, as they would reveal the result
};

}
